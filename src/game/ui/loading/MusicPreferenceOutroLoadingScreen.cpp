#include "game/ui/loading/MusicPreferenceOutroLoadingScreen.h"

#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/SessionContext.h"
#include "game/ui/motion/chain/BaseChainStep.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/profile/FrontendStateData.h"

namespace lumaro {

Task<> MusicPreferenceOutroLoadingScreen::TransitionIn() {
  if (outroSequenceToUse) outroSequenceToUse->Reset();
  // This is not injected, because a loading screen that was not preloaded is created outside the session.
  auto* state =
      SessionContext::Exists() ? SessionContext::CurrentContainer()->Resolve<logic::FrontendStateData>() : nullptr;
  const config::BeatmapTemplate* selected = state ? state->SelectedBeatmap() : nullptr;
  outroSequenceToUse = !selected || logic::IsTutorial(selected) ? OutroToRhythmGameSeq : OutroToHomescreenSeq;
  return LoadingScreen::TransitionIn();
}

BaseChainStep* MusicPreferenceOutroLoadingScreen::OutroSeq() const { return outroSequenceToUse.get(); }

}  // namespace lumaro
