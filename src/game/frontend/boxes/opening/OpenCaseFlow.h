#pragma once
#include "core/callbacks/QVLocker.h"
#include "game/frontend/boxes/opening/BoxOpeningDialog.h"
#include "game/frontend/rewards/TransactionSteps.h"
#include "logic/Systems.h"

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
  Callback<> OnRecordBoxTransitionOutComplete{};
  Callback<const TransactionSteps&> OnTransactionStepsSeen{};  // after each box
  // which option; the case for a wild card
  Callback<logic::GachaBoxTransactionStep*, int, config::CaseTemplate*> OnCardChoiceMade{};
};

// Opens a queue of boxes: those of cards, those of a song, and those with several songs to choose one from. The queue
// may grow meanwhile, when chosen cards fill a case.
class OpenCaseFlow final : public BoxOpeningDialog {
 public:
  void Setup(OpenCaseFlowSetup flowSetup);
  void AddBox(const Ref<logic::GachaBoxTransactionStep>& box) { setup.Boxes.push_back(box); }
  logic::GachaBoxTransactionStep* CurrentBox() const {
    return BoxesToFollow() >= 0 ? setup.Boxes[boxIndex].get() : nullptr;
  }
  bool HasAnotherBoxToOpen() const { return BoxesToFollow() > 0; }
  void AddTransactionStepToCurrentFlow(const Ref<logic::TransactionStep>& step) { stepsOfCurrentBox.push_back(step); }

 private:
  Task<> OpenBoxes() override;
  Task<> TransitionOut() override;
  Task<> OpenBox(Ref<logic::GachaBoxTransactionStep> box);
  Task<> OpenCardBox(Ref<logic::GachaBoxTransactionStep> box);
  Task<> OpenOptionsBox(Ref<logic::GachaBoxTransactionStep> box);
  Task<> OpenSongBox(Ref<logic::GachaBoxTransactionStep> box);
  Task<> BurstOpen(Ref<logic::GachaBoxTransactionStep> box);
  Task<> OpenOnlyOption(Ref<logic::GachaBoxTransactionStep> box, Ptr<config::BeatmapTemplate> beatmap);
  void Keep(const logic::GachaBoxTransactionStep& box, const config::BeatmapTemplate& beatmap);
  void SetupSkipping(bool isWishlistBox);
  void FlowMotion_PlayDeluxeSongRevealAudio(int beatmapOptionsCount);
  int BoxesToFollow() const { return static_cast<int>(setup.Boxes.size()) - 1 - boxIndex; }
  void RewindHardGatePasses();

  Inject<FtueTriggersSystem> ftueTriggers;
  Inject<MainMenuController> mainMenuController;
  Inject<NoxAudio> audio{optional};
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<CardBoxFlow> cardBoxFlow;
  Ref<OpenCaseFlowBeatmapOptions> beatmapOptions;
  std::vector<Ref<FtueTriggerChainStep>> ftueSteps;  // a tutorial may speak when a box has burst open
  std::string singleSongRevealAudioEvent, multiSongRevealAudioEvent;
  OpenCaseFlowSetup setup;
  int boxIndex = 0;
  Ref<core::LockToken> songElementsHidden;
  TransactionSteps stepsOfCurrentBox;  // count as seen once it is done
  TransactionSteps hardGatePasses;     // that came with the boxes

 public:
  using Authored =
      Fields<BoxOpeningDialog, &OpenCaseFlow::cardBoxFlow, &OpenCaseFlow::beatmapOptions, &OpenCaseFlow::ftueSteps,
             &OpenCaseFlow::singleSongRevealAudioEvent, &OpenCaseFlow::multiSongRevealAudioEvent>;
};

}  // namespace lumaro
