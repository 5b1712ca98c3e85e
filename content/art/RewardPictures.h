#pragma once
#include <functional>
#include <string>

#include "art/Cosmetics.h"
#include "art/Papers.h"

namespace lumaro {

// The pictures of boxes, cards and venues. The pack builder paints them.
//   box_body, box_lid, box_window, box_inside
//                                   the parts of a box that opens, on one square; the first two can be tinted
//   decal_note, _cards, _star       the icon in front of the box's window; can be tinted
//   box_SIGN_PAPERS                 a complete, closed box in the song's colours: "box_note_lagoon"
//   card_PAPERS, deck_PAPERS        a small light box with a rim, and many of them
//   venue_NAME, emblem_NAME         a venue of the star road: behind the road, and as a small round window
//   boosts                          what the player has bought for an event
//   signin_OWNER                    the seal of a sign-in service
struct RewardPicture {
  std::string name;
  int width = 0, height = 0;
  // Returns the pixels: red in the lowest byte, rows from the bottom.
  std::function<std::vector<std::uint32_t>()> paint;
};

std::vector<RewardPicture> RewardPictures();

// Bundles refer to their pictures by URL: bundle-SIGN is a closed box, and bundle-decal-SIGN is its icon.
std::vector<ShippedFile> MakeBundleFiles();

}  // namespace lumaro
