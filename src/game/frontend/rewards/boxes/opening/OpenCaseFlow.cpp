#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"

#include "game/audio/NoxAudio.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlowBeatmapOptions.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/rewards/boxes/opening/SongReveal.h"
#include "game/frontend/rewards/cases/opening/CardBoxFlow.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/game.h"
#include "model/noxaudio.h"
#include "model/vantor.commands/boxes.h"

namespace lumaro {

using namespace logic;

static constexpr const char* kChannel = "GachaBoxOpening";
static constexpr int kBoxWithoutCards = 117;  // an error code

static bool CameOutOf(const TransactionStep& step, const TransactionStep& box) {
  for (const TransactionStep* parent = step.ParentStep.get(); parent; parent = parent->ParentStep.get())
    if (parent == &box) return true;
  return false;
}

// Returns the song step that belongs to the box. The song of a slot's box has no parent step. Then the first unseen
// song is taken.
static SongAddedTransactionStep* SongOf(const GachaBoxTransactionStep& box) {
  const auto songs = box.ParentTransaction->FindStepsForType<SongAddedTransactionStep>(YesNoAny::No);
  const auto own = std::ranges::find_if(songs, [&](const auto* song) { return CameOutOf(*song, box); });
  return own != songs.end() ? *own : songs.empty() ? nullptr : songs[0];
}

void OpenCaseFlow::Setup(OpenCaseFlowSetup flowSetup) {
  setup = std::move(flowSetup);
  postOpenRecordBoxDestination = setup.PostOpenRecordBoxDestination;
  onRecordBoxTransitionOutBegin = setup.OnRecordBoxTransitionOutBegin;
  onRecordBoxTransitionOutComplete = setup.OnRecordBoxTransitionOutComplete;
  hardGatePasses.clear();
  for (const Ref<GachaBoxTransactionStep>& box : setup.Boxes)
    if (box) FindHardGatePasses(*box);
  cardBoxFlow->ClearCardVisuals();
}

void OpenCaseFlow::AddBox(const Ref<GachaBoxTransactionStep>& box) {
  setup.Boxes.push_back(box);
  FindHardGatePasses(*box);
}

// The home screen is covered now.
void OpenCaseFlow::OnTransitionInComplete() {
  BoxOpeningDialog::OnTransitionInComplete();
  songElementsHidden = playSongScreenController->HideSongElements();
  RewindHardGatePasses();
}

Task<> OpenCaseFlow::OpenBoxes() {
  for (boxIndex = 0; BoxesToFollow() >= 0; ++boxIndex) {
    const Ref<GachaBoxTransactionStep> box = setup.Boxes[boxIndex];
    if (box && box->Box()) co_await OpenBox(box);
  }
}

Task<> OpenCaseFlow::OpenBox(Ref<GachaBoxTransactionStep> box) {
  // Keeps the transaction alive: src/logic releases it after the choice.
  const Ref<Transaction> transaction = box->ParentTransaction.get();
  stepsOfCurrentBox = {box};
  if (!TransactionExtensions::IsInGenericBox(box.get()))
    for (CurrencyTransactionStep* money : transaction->FindStepsForType<CurrencyTransactionStep>(YesNoAny::No))
      stepsOfCurrentBox.push_back(money);

  const auto& songs = box->GachaBox()->beatmapSelection;
  if (BoxTests::TestIsCardBox(box->Box())) co_await OpenCardBox(box);
  else if (songs && songs->beatmapsAreOptions) co_await OpenOptionsBox(box);
  else co_await OpenSongBox(box);

  std::erase_if(stepsOfCurrentBox, [](const Ref<TransactionStep>& step) { return step->Seen(); });
  if (setup.OnTransactionStepsSeen) setup.OnTransactionStepsSeen(stepsOfCurrentBox);
}

Task<> OpenCaseFlow::BurstOpen(Ref<GachaBoxTransactionStep> box) {
  PostAudioSwitchFor(BoxTests::TestIsWishlistBox(box->GachaBox()));
  SetupSkipping();
  const Ptr<config::BoxOpeningVisual> visual =
      box->BoxOpeningVisual() ? box->BoxOpeningVisual() : GachaBoxExtensions::GetOpeningVisual(box->Box());
  gachaBoxElement->Setup(visual, box->GachaBox()->cardSelection);
  co_await gachaBoxElement->AnimateDownAndUnlock();
  for (const Ref<FtueTriggerChainStep>& step : ftueSteps) co_await step->Play({}, /*speed=*/1);
}

void OpenCaseFlow::SetupSkipping() {
  const bool tutorialWaits = std::ranges::any_of(ftueSteps, [this](const Ref<FtueTriggerChainStep>& step) {
    return ftueTriggers->HasTrigger(FtueTriggerEvent(
        FtueTriggerEventType::OnTriggerableEntered, step->FtueTriggerableString(), /*requiresOutputResult=*/true));
  });
  tempo->SetSkipEnabled(!tutorialWaits);
}

void OpenCaseFlow::FlowMotion_PlayDeluxeSongRevealAudio(int beatmapOptionsCount) {
  const RowId sound = beatmapOptionsCount > 1 ? multiSongRevealAudioEvent : singleSongRevealAudioEvent;
  if (audio) audio->PostAudioEvent(audioConfig->GetAudioEventById(sound));
}

Task<> OpenCaseFlow::OpenCardBox(Ref<GachaBoxTransactionStep> box) {
  if (!box->HasCardRewards()) {
    Logger::ErrorCh(kChannel, 0, "Trying to reward cards from gacha box that has non - ", box->Box()->idLabel);
    co_return Logger::ErrorCh(
        "GachaBoxes", kBoxWithoutCards, "Trying to show case card reward flow for box that doesn't contain any cards -",
        box->Box()->idLabel);
  }
  Logger::LogCh(kChannel, "Showing gacha box card flow gachaBoxStep.Uid: ", box->Uid());
  for (const model::CardAndCountTO& option : box->GachaBox()->cardSelection->cardOptions)
    Logger::LogCh(kChannel, Concat("CardOption: ", option.card() ? option.card()->idLabel : "", " - ", option.count));
  for (CardsClaimedTransactionStep* claimed :
       box->ParentTransaction->FindStepsForType<CardsClaimedTransactionStep>(YesNoAny::No))
    if (!claimed->ParentStep || CameOutOf(*claimed, *box)) stepsOfCurrentBox.push_back(claimed);

  co_await BurstOpen(box);
  const bool filledCase = co_await cardBoxFlow->Show(
      box, {this, [this, box](int option, config::CaseTemplate* wildCardCase) {
              if (setup.OnCardChoiceMade) setup.OnCardChoiceMade(box.get(), option, wildCardCase);
            }});
  if (!filledCase || BoxesToFollow() == 0) co_await WaitForContinue(BoxesToFollow());
  if (BoxesToFollow() > 0) co_await cardBoxFlow->Leave();
}

Task<> OpenCaseFlow::OpenOptionsBox(Ref<GachaBoxTransactionStep> box) {
  const std::vector<config::BeatmapTemplate*> options = box->GachaBox()->beatmapSelection->beatmaps();
  if (options.empty()) co_return;
  Logger::LogCh(kChannel, "Showing gacha box beatmap option flow");
  co_await BurstOpen(box);
  mainMenuController->ShowHomeSilently();
  FlowMotion_PlayDeluxeSongRevealAudio(static_cast<int>(options.size()));
  if (options.size() == 1) co_return co_await OpenOnlyOption(box, options[0]);
  const Ptr<config::BeatmapTemplate> chosen = co_await beatmapOptions->Choose({options.begin(), options.end()});
  Keep(*box, *chosen);
  co_await beatmapOptions->Leave();
  co_await RevealSong(chosen, /*wasWishedFor=*/false);
  co_await WaitForContinue(BoxesToFollow());
}

// With a single option there is nothing to choose. The song is claimed after the player has seen it, because the claim
// ends the box.
Task<> OpenCaseFlow::OpenOnlyOption(Ref<GachaBoxTransactionStep> box, Ptr<config::BeatmapTemplate> beatmap) {
  co_await songReveal->Show(beatmap, /*wasWishedFor=*/false);
  co_await WaitForContinue(BoxesToFollow());
  Keep(*box, *beatmap);
  Collect(beatmap);
}

void OpenCaseFlow::Keep(const GachaBoxTransactionStep& box, const config::BeatmapTemplate& beatmap) {
  auto audit = New<commands::ChooseBeatmapOption_VexorAudit>(gameConfig->Root());
  audit->transactionId = box.Uid();
  audit->beatmapId = beatmap.id;
  vexorClient->Execute(audit);
}

Task<> OpenCaseFlow::OpenSongBox(Ref<GachaBoxTransactionStep> box) {
  const Ref<SongAddedTransactionStep> song = SongOf(*box);
  if (!song || !song->Beatmap()) co_return;
  stepsOfCurrentBox.push_back(song);
  Logger::LogCh(kChannel, "Showing gacha box beatmap flow - ", song->Beatmap()->idLabel);
  co_await BurstOpen(box);
  co_await RevealSong(song->Beatmap(), BoxTests::TestIsWishlistBox(box->GachaBox()));
  co_await WaitForContinue(BoxesToFollow());
}

void OpenCaseFlow::FindHardGatePasses(const GachaBoxTransactionStep& box) {
  if (!featureFlags->CheckForUnlimitedPlayDuringCaseAndBoxFlows()) return;
  // A seen pass has been shown with an earlier box.
  for (const Ref<TransactionStep>& pass : TransactionExtensions::GetUnseenHardGatePasses(*box.ParentTransaction)) {
    const bool isBesideBox = !box.ParentStep || pass->ParentStep.get() == box.ParentStep.get();
    if (isBesideBox && !std::ranges::count(hardGatePasses, pass)) hardGatePasses.push_back(pass);
  }
}

// Sets the displayed time of the hard gate passes back. The home screen then animates the added time when the player
// returns.
void OpenCaseFlow::RewindHardGatePasses() {
  if (hardGatePasses.empty()) return;
  TransactionSteps unseen = hardGatePasses;
  std::erase_if(unseen, [](const Ref<TransactionStep>& pass) { return pass->Seen(); });
  if (!unseen.empty() && setup.OnTransactionStepsSeen) setup.OnTransactionStepsSeen(unseen);
  playSongScreenController->RewindHardGatePassBoughtAnimation(
      TransactionExtensions::GetHardGateRewardDuration(hardGatePasses));
}

Task<> OpenCaseFlow::TransitionOut() {
  RewindHardGatePasses();  // the chosen cards can have brought more passes
  if (songElementsHidden) std::exchange(songElementsHidden, nullptr)->Release();
  co_await BoxOpeningDialog::TransitionOut();
  if (hardGatePasses.empty()) co_return;
  playSongScreenController->ShowHardGatePassBoughtAnimationCoroutine(
      TransactionExtensions::GetHardGateRewardDuration(hardGatePasses));
}

}  // namespace lumaro
