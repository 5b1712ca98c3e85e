#pragma once
#include <functional>
#include <string>

#include "art/Cosmetics.h"
#include "art/Papers.h"

namespace lumaro {

// Boxes and cards as the catalogue has them. The pack builder paints them.
//   box_body, box_lid, box_window   the sheets of a box that opens, on one square; the first two take its tints
//   decal_note, _cards, _star       the sign before its window; takes a tint
//   box_SIGN_PAPERS                 all of them closed and tinted: "box_note_lagoon"
//   card_PAPERS                     a small box of light with a rim
//   signin_OWNER                    the seal of an outside sign-in
struct RewardPicture {
  std::string name;
  int width = 0, height = 0;
  std::function<std::vector<std::uint32_t>()> paint;  // red in the lowest byte, rows from the bottom
};

std::vector<RewardPicture> RewardPictures();

// Bundles name their pictures by URL: bundle-SIGN is a closed box, and bundle-decal-SIGN its sign.
std::vector<ShippedFile> MakeBundleFiles();

}  // namespace lumaro
