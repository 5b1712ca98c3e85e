#pragma once
#include <cstdint>

namespace lumaro {

// What a button of a news story opens. Stories contain these names and numbers, so neither may change.
enum class NewsfeedActionButtonAction : std::int16_t {
  GotoShop = 0,
  GotoCustomisation = 1,
  GotoCustomisation_Skins = 2,
  GotoCustomisation_Emoji = 3,
  GotoCustomisation_Avatar = 4,
  GotoCustomisation_CallingCards = 5,
  GotoHome = 6,
  GotoEvents = 7,
  GotoEvents_Totaliser = 8,
  GotoEvents_Leaderboard = 9,
  GotoSocial = 10,
  GotoSocial_Activity = 11,
  GotoSocial_Friends = 12,
  GotoSocial_Newsfeed = 13,
  GotoProfile_Journey = 14,
  GotoProfile_Stats = 15,
  GotoSeason = 16,
  GotoThirdPartyLogin = 17
};

}  // namespace lumaro
