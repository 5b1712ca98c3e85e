#pragma once
#include "core/FileStorage.h"

namespace lumaro {

// A loose file of a web server: from the device when it was loaded before, else from its address, and kept then.
// The address "shipped://NAME" is the resource Shipped/NAME, for content that comes with the game.
// Empty: it could not be had. Without a crc (0) any content is right.
Task<Bytes> LoadKeptFile(Ref<IFileStorage> storage, std::string id, std::string url, std::int64_t crc = 0);
bool IsShipped(const std::string& url);
Bytes ReadShippedFile(const std::string& url);  // of a shipped address; empty when there is no such file
bool IsLoadable(const std::string& id, const std::string& url);  // has a name that can be kept, and an address

}  // namespace lumaro
