#pragma once

namespace lumaro {

// Creates the pictures for icons, calling cards, emojis and track skins. The game usually downloads such pictures.
// These are shipped with it, and the content refers to them as "shipped://icon-owl".
struct ShippedFile {
  std::string name;
  std::vector<std::uint8_t> bytes;
};

std::vector<ShippedFile> MakeCosmeticFiles();
// Those that players download: the emoji "moon", and the icons of the skins, which older versions of the game lack.
std::vector<ShippedFile> MakeServedCosmeticFiles();

}  // namespace lumaro
