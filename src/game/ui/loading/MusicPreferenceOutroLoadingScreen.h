#pragma once
#include "game/ui/loading/LoadingScreen.h"

namespace lumaro {

class BaseChainStep;

// The loading screen after the questionnaire about music. It closes in one way for a player who goes on to their first
// song, and in another for one who goes home.
class MusicPreferenceOutroLoadingScreen final : public LoadingScreen {
 protected:
  Task<> TransitionIn() override;
  BaseChainStep* OutroSeq() const override;

 private:
  Ref<BaseChainStep> OutroToRhythmGameSeq, OutroToHomescreenSeq;

  Ref<BaseChainStep> outroSequenceToUse;

 public:
  using Self = MusicPreferenceOutroLoadingScreen;
  using Authored = Fields<LoadingScreen, &Self::OutroToRhythmGameSeq, &Self::OutroToHomescreenSeq>;
};

}  // namespace lumaro
