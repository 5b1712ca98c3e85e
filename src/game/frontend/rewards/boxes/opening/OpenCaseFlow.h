#pragma once
#include "core/callbacks/QVLocker.h"
#include "game/config/values/RowId.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/frontend/rewards/boxes/opening/BoxOpeningDialog.h"
#include "logic/Systems.h"
#include "model/noxaudio.fwd.h"

namespace lumaro::logic {
class GachaBoxTransactionStep;
class TransactionStep;
}  // namespace lumaro::logic

namespace lumaro {

class FtueTriggerChainStep;
class FtueTriggersSystem;

class NoxAudio;
class CardBoxFlow;
class MainMenuController;
class OpenCaseFlowBeatmapOptions;

struct OpenCaseFlowSetup {
  std::vector<Ref<logic::GachaBoxTransactionStep>> Boxes{};
  PostOpenRecordBoxDestinationType PostOpenRecordBoxDestination = PostOpenRecordBoxDestinationType::Unknown;
  Callback<> OnRecordBoxTransitionOutBegin{}, OnRecordBoxTransitionOutComplete{};
  Callback<const TransactionSteps&> OnTransactionStepsSeen{};  // called after each box
  // Receives the chosen option, and for a wild card the chosen case.
  Callback<logic::GachaBoxTransactionStep*, int, config::CaseTemplate*> OnCardChoiceMade{};
};

// Opens a queue of boxes. A box contains cards, one song, or several songs to choose one from. The queue can grow while
// it is shown, because chosen cards can fill a case.
class OpenCaseFlow final : public BoxOpeningDialog {
 public:
  void Setup(OpenCaseFlowSetup flowSetup);
  void AddBox(const Ref<logic::GachaBoxTransactionStep>& box);
  logic::GachaBoxTransactionStep* CurrentBox() const {
    return BoxesToFollow() >= 0 ? setup.Boxes[boxIndex].get() : nullptr;
  }
  bool HasAnotherBoxToOpen() const { return BoxesToFollow() > 0; }
  void AddTransactionStepToCurrentFlow(const Ref<logic::TransactionStep>& step) { stepsOfCurrentBox.push_back(step); }

 private:
  Task<> OpenBoxes() override;
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;
  Task<> OpenBox(Ref<logic::GachaBoxTransactionStep> box);
  Task<> OpenCardBox(Ref<logic::GachaBoxTransactionStep> box);
  Task<> OpenOptionsBox(Ref<logic::GachaBoxTransactionStep> box);
  Task<> OpenSongBox(Ref<logic::GachaBoxTransactionStep> box);
  Task<> BurstOpen(Ref<logic::GachaBoxTransactionStep> box);
  Task<> OpenOnlyOption(Ref<logic::GachaBoxTransactionStep> box, Ptr<config::BeatmapTemplate> beatmap);
  void Keep(const logic::GachaBoxTransactionStep& box, const config::BeatmapTemplate& beatmap);
  void SetupSkipping();
  void FlowMotion_PlayDeluxeSongRevealAudio(int beatmapOptionsCount);
  int BoxesToFollow() const { return static_cast<int>(setup.Boxes.size()) - 1 - boxIndex; }
  void FindHardGatePasses(const logic::GachaBoxTransactionStep& box);
  void RewindHardGatePasses();

  Inject<FtueTriggersSystem> ftueTriggers;
  Inject<MainMenuController> mainMenuController;
  Inject<NoxAudio> audio{optional};
  Inject<noxaudio::AudioConfig> audioConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<CardBoxFlow> cardBoxFlow;
  Ref<OpenCaseFlowBeatmapOptions> beatmapOptions;
  std::vector<Ref<FtueTriggerChainStep>> ftueSteps;  // run tutorials after a box has opened
  RowId singleSongRevealAudioEvent, multiSongRevealAudioEvent;
  OpenCaseFlowSetup setup;
  int boxIndex = 0;
  Ref<core::LockToken> songElementsHidden;
  TransactionSteps stepsOfCurrentBox;  // marked as seen when the box is done
  TransactionSteps hardGatePasses;     // passes that came with the boxes

 public:
  using Authored =
      Fields<BoxOpeningDialog, &OpenCaseFlow::cardBoxFlow, &OpenCaseFlow::beatmapOptions, &OpenCaseFlow::ftueSteps,
             &OpenCaseFlow::singleSongRevealAudioEvent, &OpenCaseFlow::multiSongRevealAudioEvent>;
};

}  // namespace lumaro
