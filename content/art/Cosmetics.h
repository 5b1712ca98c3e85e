#pragma once

namespace lumaro {

// How players look: icons, calling cards, emojis and the lanes of track skins. The game streams such pictures; these
// ship with it, and content names them "shipped://icon-owl".
struct ShippedFile {
  std::string name;
  std::vector<std::uint8_t> bytes;
};

std::vector<ShippedFile> MakeCosmeticFiles();
std::vector<ShippedFile> MakeServedCosmeticFiles();  // the emoji "moon", which players download

}  // namespace lumaro
