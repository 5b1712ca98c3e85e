#pragma once
#include "core/storage/FileStorage.h"

namespace lumaro {

// Loads a single file from a web server. The file is stored on the device, and later loads read it from there.
// The address "shipped://NAME" is the resource Shipped/NAME, for files that come with the game.
// Returns an empty array when the file cannot be loaded. With crc 0 the checksum is not checked.
Task<Bytes> LoadKeptFile(Ref<IFileStorage> storage, std::string id, std::string url, std::int64_t crc = 0);
bool IsShipped(const std::string& url);
Bytes ReadShippedFile(const std::string& url);  // for addresses with "shipped://"; empty when there is no such file
// True when the file has an address, and a name under which it can be stored.
bool IsLoadable(const std::string& id, const std::string& url);

}  // namespace lumaro
