#pragma once

#include <string_view>

#include "game/core/stores/BaseDataStore.h"

namespace Slots {

// A store whose file only this installation can read. The file holds
//     the values as JSON text in UTF-16, encrypted with AES-256-CBC,
//     the 16 bytes of the initialization vector: 8 random bytes, and 8 that are a checksum of the text,
//     and the SHA-1 digest of the marker, which identifies such files.
// A copy lies beside the file. If the copy is missing, or belongs to another state of the file, an earlier
// version of the game has written the file, and its text is not checked. (A player may also have gone back to
// such a version.) The first versions wrote plain JSON text in UTF-16 without the digest. Such a file is
// encrypted as soon as it has been read.
class BaseEncryptedFileDataStore : public BaseFileDataStore {
public:
    static bool IsDataEncrypted(std::string_view data);
    static bool IsEncryptedWith(std::string_view marker, std::string_view data);

protected:
    explicit BaseEncryptedFileDataStore(const std::optional<std::filesystem::path>& path,
                                        const std::string& fileName = "encryptedData",
                                        const StoreCheck& check = {});

private:
    std::string Encode(const std::string& text) const override;
    std::string Decode(const std::string& bytes) const override;
};

}  // namespace Slots
