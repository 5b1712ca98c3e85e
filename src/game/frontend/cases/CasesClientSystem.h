#pragma once
#include "logic/cases/CasesSystem.h"

namespace lumaro {

// The songs of a case, in the order in which the player reads them.
class CasesClientSystem final : public Object {
 public:
  using Songs = std::vector<logic::CasesSystem::BeatmapAndUnlockData>;
  // by title; a case of wishes has the wish list
  Songs GetAvailableSongListForCaseUI(const config::CaseTemplate& which);
  Songs GetLockedSongListForCaseUI(const config::CaseTemplate& which);  // by the stars that they take

 private:
  Inject<logic::CasesSystem> casesSystem;
  Inject<logic::UserLikedBeatmaps> userLikedBeatmaps;
  Inject<logic::UserBeatmaps> userBeatmaps;
};

}  // namespace lumaro
