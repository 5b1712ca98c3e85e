#pragma once
#include "logic/campaign/boxes/CasesSystem.h"

namespace lumaro {

// Returns the songs of a case in the order in which the menus list them.
class CasesClientSystem final : public Object {
 public:
  using Songs = std::vector<logic::CasesSystem::BeatmapAndUnlockData>;
  // Sorted by title. For a wishlist case, the songs are those on the wishlist that the player does not own.
  Songs GetAvailableSongListForCaseUI(const config::CaseTemplate& which, bool removeOwnedSongs);
  // Sorted by the stars that they need.
  Songs GetLockedSongListForCaseUI(const config::CaseTemplate& which, bool removeOwnedSongs);

 private:
  void RemoveOwned(Songs& songs) const;

  Inject<logic::CasesSystem> casesSystem;
  Inject<logic::UserLikedBeatmaps> userLikedBeatmaps;
  Inject<logic::UserBeatmaps> userBeatmaps;
};

}  // namespace lumaro
