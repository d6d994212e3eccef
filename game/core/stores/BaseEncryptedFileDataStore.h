#pragma once

#include <string_view>

#include "game/core/stores/BaseDataStore.h"

namespace Slots {

// A store whose file only this installation can read. The file holds
//     the values as JSON text in UTF-16, encrypted with AES-256-CBC,
//     the 16 bytes of the initialization vector: 8 that each writing draws anew, and 8 that check the text,
//     and the SHA-1 digest of the marker, by which the file is known.
// Beside it lies a copy. A file without one, or with that of another writing, is of an earlier game, to which
// a player may also have gone back: its text is not checked. The first games wrote plain JSON text in UTF-16,
// without the digest. Such a file is written anew as soon as it has been read.
class BaseEncryptedFileDataStore : public BaseFileDataStore {
public:
    static bool IsDataEncrypted(std::string_view data);

protected:
    explicit BaseEncryptedFileDataStore(const std::optional<std::filesystem::path>& path,
                                        const std::string& fileName = "encryptedData",
                                        const StoreCheck& check = {});

private:
    std::string Encode(const std::string& text) const override;
    std::string Decode(const std::string& bytes) const override;
};

}  // namespace Slots
