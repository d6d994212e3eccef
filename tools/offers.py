"""What the files of content/backend may have. The content build refuses any other entry, and names its line.

A form is a kind of value, a list with the form of its elements, or an object with the forms of its members. A member whose
name ends with "?" may be missing, "*" stands for any name, and of "weekday|day" one has to be there. A list that repeats its
form has just so many elements. A pair such as ("id", "people") is the id of an entry in the file's list "people".
"""
import json
import math
import os
import re
from pathlib import Path

CONTENT = Path(__file__).parent.parent / "content"
TEXT, FLAG, ANYTHING = "a text", "true or false", "anything"
WHOLE, NUMBER, SIGNED = "a whole number from 0 on", "a number from 0 on", "a number"
SECONDS, PRICE = "a whole number above 0", "a number above 0"
WEEKDAY, DAY, MONTH = "a weekday from 1 to 7", "a day from 1 to 31", "a month from 1 to 12"
RISING = "one of rising whole numbers"  # for the elements of a list
MACHINE, COUNTED = "the name of a folder in content/machines", "something that challenges count"
TEMPLATE, STICKER = "the name of a template", '"Hot", "Featured" or "Text"'


def up_to(last):
    return lambda value: type(value) is int and 0 < value <= last


FITS = {
    TEXT: lambda value: isinstance(value, str),
    FLAG: lambda value: isinstance(value, bool),
    ANYTHING: lambda value: True,
    WHOLE: lambda value: type(value) is int and value >= 0,
    NUMBER: lambda value: type(value) in (int, float) and 0 <= value < math.inf,
    SIGNED: lambda value: type(value) in (int, float) and math.isfinite(value),
    SECONDS: up_to(math.inf), WEEKDAY: up_to(7), DAY: up_to(31), MONTH: up_to(12),
    PRICE: lambda value: type(value) in (int, float) and 0 < value < math.inf,
    RISING: lambda value: type(value) is int and value >= 0,
    MACHINE: os.listdir(CONTENT / "machines").__contains__,
    TEMPLATE: [file.stem for file in CONTENT.rglob("templates/**/*.json")].__contains__,
    STICKER: ("Hot", "Featured", "Text").__contains__,
    COUNTED: ("spins", "wins", "wins in a row", "coins bet", "highest bets", "coins won", "coins won in one spin", "big wins",
              "mega wins", "epic wins", "wilds", "bonus symbols", "bonus games", "free spins", "levels", "gifts",
              "hourly coins").__contains__,
}

SWITCH = {"enabled": FLAG}
FROM_LEVEL = SWITCH | {"unlockLevel": WHOLE}
WEDGES = 12 * [{"type": TEXT, "value": WHOLE, "weight": WHOLE}]  # as the wheel's scene has them, like its seven days
RANKS = [{"positions": WHOLE, "rankStart": WHOLE, "rankEnd": WHOLE}]
BETS = [{"betAmount": WHOLE, "boostAmount": NUMBER, "boostTier": WHOLE, "boostName": TEXT, "boostColor": TEXT,
         "unlockLevel": WHOLE}]
JACKPOTS = [{"name": TEXT, "enabled": FLAG, "minMult": WHOLE, "maxMult": WHOLE, "percentInc": NUMBER, "minBetIndex": WHOLE,
             "maxBetIndex": WHOLE, "scope": TEXT, "accUnit": TEXT, "accRate": TEXT, "coinInc": WHOLE, "coinIncArray": [WHOLE],
             "min": WHOLE, "max": WHOLE}]
VAULT = {"startValue": WHOLE, "maxValue": WHOLE, "earnRate": NUMBER, "price": PRICE, "VIPPoints": WHOLE}
ITEM = {"id": TEXT, "name": TEXT, "category": TEXT, "data": {"assetUrl": TEXT, "rotate?": FLAG}}
CHALLENGE = {"id": TEXT, "key": TEXT, "counts": COUNTED, "goals": [RISING], "then?": ("id", "laterKinds"), "spinsADay?": WHOLE,
             "title": TEXT, "description": TEXT}
LOOKS = {f"{part}?": TEXT for part in ("assetBundle", "cell", "background", "bundleImage", "coinValue", "strikethrough",
                                       "button", "booster", "stamp", "badge", "banner")}
OCCASION = {"weekday|day": ANYTHING, "weekday?": WEEKDAY, "month?": MONTH, "day?": DAY,
            "days": SECONDS}  # services/backend/offers/Occasion.h
MESSAGE = {"header": TEXT, "body": TEXT, "isLetter?": FLAG}
WINDOW = {"StoreTitle": TEXT, "CustomizeStoreWindow": {"assetBundle": TEXT, "header?": TEXT, "frame?": TEXT,
                                                       "background?": TEXT}}

FORMS = {
    "property_sets/GameConfig.json": {
        "KillSwitchConfig": {"minVersion": TEXT, "useKochava": FLAG,
                             "configureKochavaEvents": [{"eventName": TEXT, "isOn": FLAG}]},
        "GameLoadingConfig": {"timeUntilAppReload": NUMBER},
        "ExperiencePerLevel": {"xpTable": [RISING]},
        "CoinsAwardedPerLevel": {"CoinsAwardedPerLevel": [RISING]},
        "EconomyLobbyCoins": {"CooldownAction": TEXT, "IntervalInSeconds": SECONDS, "Coins": [RISING],
                              "VideoFactor": NUMBER, "SpecialVideoFactors": [{"when": OCCASION, "factor": NUMBER}]},
        "EconomyConfiguration": {"NewPlayerCoinAward": WHOLE, "FacebookConnectAward": WHOLE},
        "WinTypeRatios": {f"{size}WinMinRatio": NUMBER for size in ("epic", "mega", "big", "medium")},
        "KeyConfig": {"KeysPerLevel": [WHOLE]},
        "PromptConfig": {"showInsufficientFundsPrompt": FLAG},
        "MachineEnteredConfig": SWITCH,
        "PlayerProfileConfig": {"defaultAvatarUrl": TEXT, "displayNameMinLength": WHOLE, "displayNameMaxLength": WHOLE,
                                "profileUnlockLevel": WHOLE, "genderTypes": [{"type": TEXT, "value": TEXT}]},
        "AutoSpinConfiguration": {"enableAutoSpinStops": FLAG},
        "LocalNotificationsConfig": {"notifications": [{"text": TEXT, "minutes": WHOLE}]},
        "FavoritesConfig": FROM_LEVEL | {"holdTime": NUMBER},
        "ClubSettings": {
            "coinCost": WHOLE, "resultsPerPage": WHOLE, "themeOptions": [TEXT], "accessibilityOptions": [TEXT],
            "minLevelOptions": [WHOLE], "inactivityOptions": [WHOLE], "emblemOptions": [TEXT],
            "searchOptions": {"filterOptions": [{"displayName": TEXT, "fieldName": TEXT}],
                              "sortingOptions": [{"displayName": TEXT, "fieldName": TEXT, "order": SIGNED}]},
            "clubLevels": [{"memberCapacity": WHOLE, "xpToNextLevel": WHOLE,
                            "donationTiers": [{"coinCost": WHOLE, "clubXp": WHOLE}]}]},
        "LobbyPromoCarouselConfig": {"AutoScrollTime": NUMBER, "Layout": [ANYTHING]},
        "VavurData": {"VisualStates": [NUMBER], "ShortCode": TEXT},
        "RewardsConfig": FROM_LEVEL | {"firstSpins": WHOLE, "spins": WHOLE, "bucksForFilling": WHOLE, "coinsForABuck": WHOLE,
                                       "mostBucksForFilling": WHOLE, "bucksForTerms": WHOLE},
        "SpecialOfferConfig": FROM_LEVEL | {"belowCoins": WHOLE, "eventName": TEXT},
        "Store_NewData_V4VC": {"Value": WHOLE, "VideoLimit": WHOLE, "RechargeSeconds": SECONDS, "VisualCoins": WHOLE,
                               "LinkValues": [WHOLE]},
        "DailyChallengesConfig": FROM_LEVEL | {"displayOnSessionStart": FLAG, "displayAsToastsOnStart": FLAG,
                                               "cascadingToastsDelay": NUMBER},
        "WeekOfWinsConfig": FROM_LEVEL | {"spinsADay": WHOLE, "shares": [NUMBER], "daysUntilLapsed": WHOLE},
        "DailySpinConfiguration": SWITCH | {"wedges": WEDGES, "consecutiveDayValues": 7 * [WHOLE]},
        "PremiumDailySpinConfiguration": {"wedges": WEDGES, "multiplier": NUMBER, "productId": TEXT, "shortCode": TEXT},
        "DailySpinFriendsConfig": {"coinsPerFriend": WHOLE, "friendsForBonusCap": WHOLE},
        "GiftingConfig": SWITCH | {"friendGiftCoins": WHOLE, "houseGiftCoins": WHOLE, "friendGiftsCollectLimit": WHOLE,
                                   "giftingSendText": TEXT, "giftingInviteText": TEXT},
        "FriendPickerConfig": {"inviteDefaultSelected": WHOLE, "sendGiftsDefaultSelected": WHOLE, "slowFriendsLimit": WHOLE,
                               "normalFriendsLimit": WHOLE},
        "TownConfig": {"notice": TEXT},
        "SocialMenuConfig": SWITCH | {"maxPlayersToDisplay": WHOLE},
        "LeaguesSettings": SWITCH | {"globalRankingsEnabled": FLAG, "leagueBenefitsEnabled": FLAG, "leaguePerksEnabled": FLAG,
                                     "leagueWeeklyAwards": FLAG},
        "LeaguesConfig": {"leagues": [{"name": TEXT, "stars": [{
            "rankPayout": WHOLE,
            "benefits": {f"{source}?": NUMBER for source in ("hourlyBonusCoins", "storeCoinBonus", "giftCoinBonus",
                                                             "dailyWheelCoinBonus", "videoAdBonus")},
            "perks": [{"name": TEXT, "displayName": TEXT, "flavorText": TEXT, "value": NUMBER}],
            "moveUp": RANKS, "moveDown": RANKS}]}]},
        "FTUEClientConfiguration": {"States": [{"FTUEStepId": WHOLE, "FunnelMachineName?": TEXT, "skipDailySpin?": FLAG,
                                                "DisableCoinLobbyBonus?": FLAG, "funnelSpinButton?": FLAG}]},
        "FtueConfiguration": {"Machine": MACHINE}},
    "property_sets/MachinesConfig.json": {
        "BetMultipliers": {"BetMultipliers": [{"level": WHOLE, "betMultiplier": NUMBER}]},
        "ShowAllMachinesUnlocked": {"showAllMachinesUnlocked": FLAG},
        "JackpotConfig": SWITCH},
    "property_sets/Vavur_Config.json": {"Vavur_Configuration": VAULT},
    "machines.json": {"betTiers": BETS, "jackpotTiers": JACKPOTS, "weekend?": OCCASION, "machines": [{
        "name": MACHINE, "displayName": TEXT, "machineDescription": [TEXT], "topBannerType?": STICKER, "topBannerText?": TEXT,
        "keyCost?": WHOLE, "opensAtLevel?": WHOLE, "jackpotEnabled?": FLAG, "assetBundles?": [TEXT], "betTiers?": BETS,
        "jackpotTiers?": JACKPOTS}]},
    "store.json": {
        "layout": {"StoreConfig": WINDOW,
                   "Products": [{"shortCode": ("shortCode", "virtualGoods"), "CustomizeProduct": LOOKS}]},
        "sale": SWITCH | OCCASION | {"percent": WHOLE, "graceSeconds": WHOLE, "StoreConfig": WINDOW},
        "bonusCollect": {"coins": WHOLE, "rechargeSeconds": SECONDS, "CustomizeProduct": LOOKS},
        "virtualGoods": [{
            "shortCode": TEXT, "name": TEXT, "title?": TEXT, "description": TEXT, "type": TEXT, "tags": TEXT,
            "disabled": FLAG, "currency1Cost?": WHOLE, "unlockLevel?": WHOLE, "googlePlayProductId": TEXT,
            "zaviruStoreProductId": TEXT, "iosAppStoreProductId": TEXT,
            "propertySet": {
                "BUNDLE_CONFIG?": {"iconIndex": WHOLE, "banner": TEXT, "bonus": NUMBER, "showBonus": FLAG, "price": PRICE,
                                   "expirationDate": TEXT},
                "Annuity_Configuration?": {"firstCoins": WHOLE, "dailyCoins": WHOLE, "days": WHOLE, "price": PRICE},
                "Vavur_Configuration?": VAULT}}]},
    "challenges.json": {
        "tiers": [{"hourlyCoins": NUMBER, "leaguePoints": WHOLE, "experience?": WHOLE}],
        "groups": [[CHALLENGE]], "laterKinds": [CHALLENGE]},
    "rewards.json": {
        "purchasesPerDay": WHOLE,
        "regions": [{"country": TEXT, "subdivision": TEXT, "south": SIGNED, "north": SIGNED, "west": SIGNED, "east": SIGNED}],
        "categories": [{"id": WHOLE, "name": TEXT, "image": TEXT, "offers": [{
            "id": WHOLE, "name": TEXT, "cost": WHOLE, "coins?": WHOLE, "keys?": WHOLE, "stock?": WHOLE, "picture": TEXT,
            "summary": TEXT, "description": TEXT}]}],
        "vouchers": {"*": {"coins?": WHOLE, "hourlyCoins?": WHOLE, "when?": OCCASION}}},
    "items.json": {"firstItems": [ITEM],
                   "laterItems": [ITEM | {"for?": {"level?": WHOLE, "machine?": MACHINE, "tutorial?": FLAG}}]},
    "news.json": {"messages": [OCCASION | MESSAGE]},
    "townsfolk.json": {
        "firstMessages": [MESSAGE], "firstRequests": [TEXT],
        "people": [{"id": TEXT, "name": TEXT, "avatar": TEXT, "ring": TEXT, "level": WHOLE, "coins": WHOLE, "league": TEXT,
                    "visitsADay": WHOLE, "facebookId?": TEXT, "friends": [("id", "people")]}]},
    "clubs.json": {"*": {"crew": [TEXT], "club": {
        "name": TEXT, "motto": TEXT, "theme": TEXT, "accessibility": TEXT, "emblem": TEXT, "minLevel": WHOLE,
        "inactivityLimit": WHOLE, "level": WHOLE, "experience": WHOLE}}},
    "names.json": {"refusedWords": [TEXT]},
    "facebook.json": {"people": [{
        "id": TEXT, "name": TEXT, "first_name": TEXT, "last_name": TEXT, "short_name?": TEXT, "email?": TEXT,
        "birthday?": TEXT, "gender?": TEXT, "friends": [("id", "people")], "plays?": FLAG}]},
    "campaigns.json": [{"event": TEXT, "where?": {"*": ANYTHING}, "repeats?": FLAG, "message?": TEMPLATE,
                        "parameters?": {"*": ANYTHING}, "gameParameters?": {"*": ANYTHING}}],
}


def plain(text):
    """Returns JSON without comments and without commas behind last elements, with everything else in its place."""
    for others in r"//.*", r",(?=\s*[]}])":
        text = re.sub(r'"(?:[^"\\\n]|\\.)*"|(' + others + ")",
                      lambda found: " " * len(found[1]) if found[1] else found[0], text)
    return text


def faults_in(name, text, letters):
    """Returns all that is wrong in a file, which is plain, each with its line and member. All fonts have the letters."""
    file = f"content/backend/{name}"
    if name not in FORMS:
        return [f"{file}: the backend reads no such file"]
    try:
        written = json.loads(text)
    except json.JSONDecodeError as error:
        return [f"{file}:{error.lineno}: {error.msg}"]
    places, twice = places_in(text)
    unseen = [f"{file}:{number}: not every font has {' '.join(sorted(others))}"
              for number, line in enumerate(text.splitlines(), 1)
              if letters and (others := set(line) - {*letters, "\t"})]
    return unseen + [f"{file}:{1 + text.count(chr(10), 0, places[path])}: {shown(path)}{fault}"
                     for path, fault in [*twice, *misfits(written, FORMS[name], (), written)]]


def misfits(value, form, path, file):
    """Yields all that does not have its form, each with its path."""
    if isinstance(form, tuple):
        key, entries = form
        listed = file.get(entries)
        ids = [entry.get(key) for entry in listed if isinstance(entry, dict)] if isinstance(listed, list) else []
        if value not in ids:
            yield path, f"the {key} of one of the {entries} is needed, not {json.dumps(value)[:60]}"
    elif isinstance(form, list) and isinstance(value, list):
        for place, element in enumerate(value):
            yield from misfits(element, form[0], (*path, place), file)
            before = value[place - 1] if place else 0
            if form[0] == RISING and type(element) is type(before) is int and element < before:
                yield (*path, place), f"{element} is less than the {before} before it"
        yield from twins(value, path)
        if len(form) > 1 and len(value) != len(form):
            yield path, f"{len(form)} elements are needed, not {len(value)}"
    elif isinstance(form, dict) and isinstance(value, dict):
        for name, member in value.items():
            known = form.get(name) or form.get(f"{name}?") or form.get("*")
            if known:
                yield from misfits(member, known, (*path, name), file)
            else:
                yield (*path, name), "no such member"
        for name in form:
            if name[-1] not in "?*" and not any(one in value for one in name.split("|")):
                yield path, f"{' or '.join(map(repr, name.split('|')))} is missing"
    elif isinstance(form, (list, dict)):
        yield path, f"{'a list' if isinstance(form, list) else 'an object'} is needed, not {json.dumps(value)[:60]}"
    elif not FITS[form](value):
        yield path, f"{form} is needed, not {json.dumps(value)[:60]}"


def twins(elements, path):
    """Yields each element of a list that has the id or name of an earlier one."""
    known = set()
    for place, element in enumerate(elements):
        for key in ("id", "shortCode", "name"):
            if isinstance(element, dict) and key in element:
                name = json.dumps(element[key])
                if name in known:
                    yield (*path, place, key), f"there are two {name}"
                known.add(name)
                break


def places_in(text):
    """Returns where each member and element begins, by its path, and those that an object has twice."""
    places, twice, path = {}, [], []
    for token in re.finditer(r'("(?:[^"\\]|\\.)*")(\s*:)?|[][{},]|[^][{},:"\s]+', text):
        sign = token[0]
        if token[2]:
            path[-1] = json.loads(token[1])
            if tuple(path) in places:
                twice.append((tuple(path), "there are two of this name"))
        elif sign == "," and isinstance(path[-1], int):
            path[-1] += 1
        elif sign in "]}":
            path.pop()
        if sign not in ",]}":
            places.setdefault(tuple(path), token.start())
        if sign in "[{":
            path.append(0 if sign == "[" else None)
    return places, twice


def shown(path):
    """Returns the members on the way, as in "wedges[3].value: "."""
    return "".join(f"[{step}]" if isinstance(step, int) else f".{step}" for step in path).lstrip(".") + ": " * bool(path)
