#include "game/frontend/songcollection/list/SongListSongElement.h"

#include "engine/ui/RawImage.h"
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/frontend/shop/dialogs/ShopBundleFullscreenDialog.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/frontend/songinfo/LikeButton.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/songinfo/grades/ScoreToMedalsBreakdownInfoDialog.h"
#include "game/text/SwayText.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/widgets/GradeLight.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "logic/profile/UserRoosters.h"
#include "logic/requirements/Requirements.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/promos.h"

namespace lumaro {

static constexpr Color kLit{1, 1, 1, 1}, kUnlit{0.45f, 0.45f, 0.52f, 1};

void SongListSongElement::OnInjected() {
  selectSongButton->AddListener({this, [this] { Tell(SongListAction::Select); }});
  deluxeSongPlayRegularSong->AddListener({this, [this] { Tell(SongListAction::PlayRegularSong); }});
  medalBreakdownsInfoBtn->AddListener({this, &Self::OnMedalBreakdownsInfoClicked});
  buyBundleButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(OnBuyBundleClicked()); }});
  toggleLikeButton->Liked.Add({this, [this] { Tell(SongListAction::Liked); }});
}

const model::BeatmapTO* SongListSongElement::Held() const {
  const model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(Config().Song);
  return owned ? owned : userBeatmaps->GetDisabledBeatmap(Config().Song);
}

void SongListSongElement::Refresh() {
  config::BeatmapTemplate* beatmap = Config().Song;
  if (!beatmap) return songInfoElement->Cleanup();
  songInfoElement->Setup(*beatmap);
  toggleLikeButton->SetBeatmap(beatmap);
  if (ftueElement) ftueElement->SetElementId(Config().ftueElementId);
  ShowResult();
  ShowAvailability();
  ShowEvent();
  SetCurrentPlayingBeatmap(nullptr);
  UpdateFtueHighlights();
}

void SongListSongElement::ShowResult() {
  const config::BeatmapTemplate* beatmap = Config().Song;
  const model::BeatmapTO* held = Held();
  const bool isSelected = playSongModel->CurrentBeatmapTemplate().get() == beatmap;
  if (held) row->SetState(isSelected ? SongRow::State::Selected : SongRow::State::Normal);
  else row->SetState(SongRow::State::Locked);
  row->SetGrade(logic::BeatmapTOExtensions::GetGradeRank(held));
  row->SetNew(
      held && held->PlayedCount == 0 && userRoosters->Contains(logic::UserBeatmaps::GetRoosterQueryFor(*beatmap)));

  const int score = held && held->HighestScore ? held->HighestScore->absoluteScore : 0;
  scoreText->Owner()->SetActive(score > 0);
  scoreText->SetLoc(score);
  deluxeModeAvailable->SetActive(
      held && deluxeBeatmaps->IsDeluxeFeatureUnlocked() && deluxeBeatmaps->GetDeluxeVersion(beatmap));
}

void SongListSongElement::ShowAvailability() {
  const config::BeatmapTemplate* beatmap = Config().Song;
  const bool isHeld = IsUnlocked();
  const bool isDeluxe = logic::GetBeatmapType(beatmap) == config::BeatmapVariantType::Promode;
  const bool isInBoxes =
      !isHeld && (isDeluxe ? deluxeBeatmaps->IsDeluxeBeatmapUnlockable(beatmap)
                           : campaignSongs->IsSongAvailableInUserRank(beatmap));
  const bool isFutureDeluxe = isDeluxe && deluxeBeatmaps->IsUnlockableInFuture(beatmap);
  const model::BeatmapTO* standard =
      isFutureDeluxe ? userBeatmaps->GetOwnedBeatmap(deluxeBeatmaps->GetCampaignVersion(beatmap)) : nullptr;
  const bool isForSale =
      !isHeld && (bundles->FindBuyableBundleForBeatmap(*beatmap) || themedBoxes->FindBuyableBoxForBeatmap(*beatmap));

  uiState->SetStateActive("IsOwned", isHeld);
  uiState->SetStateActive("HasLikeElement", !isHeld && !isDeluxe);
  uiState->SetStateActive("IsAvailableInRecordBox", isInBoxes);
  uiState->SetStateActive("IsLocked", !isHeld && !isInBoxes);
  uiState->SetStateActive("isFutureDeluxeWithOwnedStandard", standard != nullptr);
  uiState->SetStateActive("isFutureDeluxeWithUnownedStandard", isFutureDeluxe && !standard);
  uiState->SetStateActive("canBuyBundle", isForSale);
  deluxeStandardVersionGradeElement->SetGrade(float(logic::BeatmapTOExtensions::GetGradeRank(standard)));
}

void SongListSongElement::ShowEvent() {
  logic::LiveOpsTotaliserEvent* event = liveOpsEvents->FindEventAutoAssociatedToBeatmap(Config().Song);
  const bool wantsPoints = event && event->Progress().TotalPointsCollected() < event->Progress().MaxCollectablePoints();
  uiState->SetStateActive("isTotaliserEvent", wantsPoints);
  if (wantsPoints) totaliserInfoElement->Setup(*event);
}

void SongListSongElement::SetCurrentPlayingBeatmap(const config::BeatmapTemplate* previewed) {
  const bool isHeard = previewed && previewed == Config().Song;
  isWaitingForDownload = isHeard && !songAssetLoader->HasDownloadedAudioForSong(previewed->Song());
  uiState->SetStateActive("PreviewActive", isHeard);
  uiState->SetStateActive("PreviewWaitingDownload", isWaitingForDownload);
  row->Art()->SetTint(isHeard || IsUnlocked() ? kLit : kUnlit);
}

void SongListSongElement::OnUpdate() {
  if (isWaitingForDownload) SetCurrentPlayingBeatmap(Config().Song);
}

void SongListSongElement::OnMedalBreakdownsInfoClicked() {
  const config::BeatmapVariant* variant = logic::GetBeatmapVariant(Config().Song);
  if (variant && campaignSongs->IsUserPlayable(Config().Song))
    ScoreToMedalsBreakdownInfoDialog::Open(*screenManager, variant->BeatmapType, variant->Difficulty());
}

// The collection closes while the bundle's dialog is open. It opens again if the player buys nothing.
Task<> SongListSongElement::OnBuyBundleClicked() {
  using Style = ShowSongCollectionEvent::Style;
  const auto bundle = bundles->FindBuyableBundleForBeatmap(*Config().Song);
  const auto box = themedBoxes->FindBuyableBoxForBeatmap(*Config().Song);
  if (bundle) {
    const auto dialog = co_await engineFactory->InstantiateOnDialogLayer<ShopBundleFullscreenDialog>(
        gameConfig->LiveOpsBundleSettings->curatedBundleFullScreenDialogPrefab());
    if (dialog) {
      eventBus->Fire(ShowSongCollectionEvent{Style::WantsHide});
      dialog->Populate(bundle, /*dialogClosedWithNoPurchase=*/{},
                       {this, [this] { eventBus->Fire(ShowSongCollectionEvent{Style::WantsShow}); }});
      dialog->Enter();
    }
  }
  if (box) {
    const auto dialog = co_await engineFactory->InstantiateOnDialogLayer<ShopItemDetailsDialog>(
        gameConfig->ShopSettings->ThemeBoxSettings->shopDetailsDialogPrefab());
    if (!dialog) co_return;
    dialog->Populate(box, /*onClosed=*/{});
    dialog->Enter();
  }
}

RectTransform* SongListSongElement::HeartSourceLocation() const {
  return As<RectTransform>(toggleLikeButton->Placement());
}

void SongListSongElement::UpdateFtueHighlights() {
  const config::FtueConfig& ftue = *gameConfig->FtueConfig;
  const model::BeatmapTO* held = Held();
  Highlight(*ftueHighlightParent, held && held->PlayedCount == 0, ftue.showSongCollectionElementHighlight(),
            ftue.SongCollectionElementHighlight());
  Highlight(*ftueHeartHighlightParent, !held, ftue.songCollectionWishlistHeartHighlightReq(),
            ftue.songCollectionWishlistHeartHighlight());
}

void SongListSongElement::Highlight(Transform& parent, bool applies, config::RequirementTemplate* requirement,
                                    const Ptr<assets::EngineAsset>& asset) {
  const bool shown = applies && asset && requirement && requirements->IsRequirementsMet(requirement);
  parent.Owner()->SetActive(shown);
  if (shown && highlighted.insert(&parent).second)
    engineFactory->InstantiateFromEngineAsset<SceneObject>(asset, {[](SceneObject*) {}}, &parent);
}

}  // namespace lumaro
