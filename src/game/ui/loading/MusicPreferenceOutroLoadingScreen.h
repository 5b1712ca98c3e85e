#pragma once
#include "game/ui/loading/LoadingScreen.h"

namespace lumaro {

class BaseChainStep;

// The loading screen after the questionnaire about music. It plays one closing animation for players who start their
// first song, and another one for players who go to the home screen.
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
