/*
 * Takes a log apart into frames, follows the chain of checksums through them, and writes a new log
 * from what can be kept. All the judging happens in the constructor, in a fixed order: `Read`
 * repairs frames or marks them lost and finds the last whole transaction, `EndBeforeLoss` may
 * shorten that length, and only then are the pages collected. `Mended` relies on both results.
 */
#include "services/storage/BookLog.h"

#include <array>
#include <cstring>

namespace Services {
namespace {

constexpr std::size_t kLogHeader = 32, kFrameHeader = 24, kLoggedPage = 4096;
constexpr std::size_t kSaltAt = 16, kSumAt = 24;                      // in the header
constexpr std::size_t kSalt = 8, kFrameSaltAt = 8, kFrameSumAt = 16;  // in the header of a frame
// With sums that are made of the processor's own words.
constexpr std::string_view kLogStart("\x37\x7f\x06\x82\0\x2d\xe2\x18\0\0\x10\0\0\0\0\0", kSaltAt);

// The highest byte comes first: 0, 0, 16, 0 gives 4096. `Written` does the reverse.
std::uint32_t NumberAt(std::string_view bytes, std::size_t at) {
    std::uint32_t number = 0;
    for (const unsigned char byte : bytes.substr(at, 4)) number = number << 8 | byte;
    return number;
}

std::string Written(std::pair<std::uint32_t, std::uint32_t> sum) {
    std::string bytes;
    for (const std::uint32_t number : {sum.first, sum.second})
        for (const int shift : {24, 16, 8, 0}) bytes += char(number >> shift);
    return bytes;
}

}  // namespace

std::uint32_t BookLog::Frame::Page() const { return NumberAt(content, 0); }
bool BookLog::Frame::EndsTransaction() const { return NumberAt(content, 4) != 0; }

// Goes in steps of 8 bytes and ignores a shorter rest; the 24 bytes of a header and the 8 + 4096
// of a frame leave none. From {0, 0}, the words 1 and 2 give {1, 3}. Overflow wraps, as the sum
// requires.
BookLog::Sum BookLog::SumOf(std::string_view bytes, Sum sum) {
    std::array<std::uint32_t, 2> words;
    for (std::size_t at = 0; at + sizeof words <= bytes.size(); at += sizeof words) {
        std::memcpy(words.data(), bytes.data() + at, sizeof words);
        sum.first += words[0] + sum.second;
        sum.second += words[1] + sum.first;
    }
    return sum;
}

// The sum tells which bit is wrong, if it is only one.
bool BookLog::PutRight(std::string& content, Sum before, Sum after) {
    // Tries each bit of the frame, 4104 * 8 = 32832 at most, with a whole sum each time. If none
    // fits, the content is as it was.
    for (char& byte : content)
        for (int bit = 0; bit < 8; ++bit) {
            byte = char(byte ^ 1 << bit);
            if (SumOf(content, before) == after) return true;
            byte = char(byte ^ 1 << bit);
        }
    return false;
}

BookLog::BookLog(std::string_view bytes) {
    if (bytes.size() < kLogHeader) return;
    // A frame at the end that is cut short is not taken.
    for (std::size_t at = kLogHeader; at + kFrameHeader + kLoggedPage <= bytes.size();
         at += kFrameHeader + kLoggedPage) {
        const auto header = bytes.substr(at, kFrameHeader);
        // The salt and the sum are left out of `content`, because the checksum does not cover
        // them.
        _frames.push_back({std::string(header.substr(0, kFrameSaltAt)) +
                               std::string(bytes.substr(at + kFrameHeader, kLoggedPage)),
                           std::string(header.substr(kFrameSaltAt, kSalt)),
                           {NumberAt(header, kFrameSumAt), NumberAt(header, kFrameSumAt + 4)}});
    }
    if (_frames.empty()) return;
    Read(bytes.substr(0, kLogHeader));
    EndBeforeLoss();
    for (std::size_t i = 0; i < _length; ++i)
        if (!_frames[i].isLost) _pages.insert(_frames[i].Page());
}

// Each sum is made from the one before. So if a page or a sum is damaged, the next frame tells which.
void BookLog::Read(std::string_view header) {
    const Sum written{NumberAt(header, kSumAt), NumberAt(header, kSumAt + 4)};
    Sum before = SumOf(header.substr(0, kSumAt), {});
    bool isReadable = before == written;
    _salt = isReadable ? header.substr(kSaltAt, kSalt) : _frames[0].salt;
    // If the first frame continues from the written sum, that sum is right, even if the header
    // before it is damaged.
    if (SumOf(_frames[0].content, written) == _frames[0].sum) before = written;

    for (std::size_t i = 0; i < _frames.size(); ++i) {
        Frame& frame = _frames[i];
        Sum after = SumOf(frame.content, before);
        // Once false, this stays false, as SQLite stops at the first wrong frame. `_length` may
        // still grow after that.
        isReadable &= after == frame.sum && frame.salt == _salt;
        const auto isFollowed = [&] {
            return i + 1 < _frames.size() && SumOf(_frames[i + 1].content, after) == _frames[i + 1].sum;
        };
        // If the next frame fits the calculated sum, only the sum noted here is wrong and the page
        // is good. Otherwise the noted sum is taken as right, and the chain goes on from it even
        // if the page is lost.
        if (after != frame.sum && !isFollowed()) {
            if (frame.salt != _salt) break;  // left over from the log before
            frame.isLost = !PutRight(frame.content, before, frame.sum);
            after = frame.sum;
        }
        before = after;
        if (frame.isLost || !frame.EndsTransaction()) continue;
        _length = i + 1;
        if (isReadable) _lengthForSqlite = _length;
    }
}

// A transaction counts only as a whole. A page that is lost does no harm if it was written again later.
void BookLog::EndBeforeLoss() {
    // Walks backwards, so `later` holds the good pages behind the current frame. Say frame 0
    // commits page 3, frame 1 is a lost page 5, and frame 2 commits page 7: the length falls from
    // 3 to 1. If frame 2 brought page 5 instead, it would stay 3.
    std::set<std::uint32_t> later;
    for (std::size_t i = _length; i-- > 0;) {
        if (!_frames[i].isLost) {
            later.insert(_frames[i].Page());
        } else if (!later.contains(_frames[i].Page())) {
            while (i > 0 && (_frames[i - 1].isLost || !_frames[i - 1].EndsTransaction())) --i;
            // Now the log ends just behind an earlier commit, or is empty. The pages in `later`
            // were cut off with the rest and can no longer replace a lost one.
            _length = i;
            later.clear();
        }
    }
}

std::string BookLog::Mended() const {
    std::string bytes = std::string(kLogStart) + _salt;
    Sum sum = SumOf(bytes, {});
    bytes += Written(sum);
    for (std::size_t i = 0; i < _length; ++i) {
        const Frame& frame = _frames[i];
        if (frame.isLost) continue;
        // Leaving out a lost frame changes all sums behind it, so each is made anew from the one
        // written before.
        sum = SumOf(frame.content, sum);
        bytes +=
            frame.content.substr(0, kFrameSaltAt) + _salt + Written(sum) + frame.content.substr(kFrameSaltAt);
    }
    return bytes;
}

}  // namespace Services
