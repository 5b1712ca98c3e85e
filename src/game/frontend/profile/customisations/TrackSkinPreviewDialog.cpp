#include "game/frontend/profile/customisations/TrackSkinPreviewDialog.h"

#include "game/frontend/profile/customisations/TrackSkinGenreElement.h"
#include "game/frontend/profile/customisations/TrackSkinName.h"
#include "game/frontend/profile/customisations/TrackSkinPreviewUI.h"
#include "game/frontend/tutorials/popups/FtueBubbleTexts.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

static constexpr const char* kEquipTrackSkinLock = "EquippingTrackSkin";
static constexpr float kShownAsEquipped = 0.5f;  // seconds between selecting the skin and closing

void TrackSkinPreviewDialog::Open(
    ScreenManager& screens, const Ptr<LiveOpsTrackSkinTemplate>& skin, const Ptr<config::SongGenreTemplate>& genre,
    const Callback<>& onClose, PreviewSource source) {
  screens.RequestScreen<TrackSkinPreviewDialog>(
      {&screens, [=](TrackSkinPreviewDialog* dialog) {
         if (!dialog || !dialog->CanEnter()) return;
         dialog->Setup(skin, genre, onClose, source);
         dialog->Enter();
       }});
}

void TrackSkinPreviewDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, {closeBtnLeft, closeBtnRight});
  equipBtn->AddListener({this, [this] { RunWhileOpen(EquipSkinClicked()); }});
}

void TrackSkinPreviewDialog::Setup(
    const Ptr<LiveOpsTrackSkinTemplate>& skin, const Ptr<config::SongGenreTemplate>& genre, Callback<> onClose,
    PreviewSource source) {
  selectedSkin = skin;
  genreTemplate = genre;
  onClosedCallback = std::move(onClose);
  previewSource = source;
  closeBtnLeft->Owner()->SetActive(source != PreviewSource::rewardFlow);
  closeBtnRight->Owner()->SetActive(source == PreviewSource::rewardFlow);
  bubbleTexts->LastViewedTrackSkinGenre = genre;
  previewUI->Setup(skin);
  trackSkinGenreElement->Setup(genre);
  skinNameLabel->SetLocalisedText(TrackSkinName(skin->name));
  skinGenreLabel->Owner()->SetActive(bool(genre));
  if (genre)
    skinGenreLabel->SetLoc(
        SwayLang::GetTranslator("trackskin-preview-genre")
            .Bind("colour", genre->colour)
            .Bind("genre", genre->displayStringLoc()));
  UpdateState();
}

void TrackSkinPreviewDialog::UpdateState() {
  const LiveOpsTrackSkinTemplate* worn = userTrackSkins->GetSelectedTrackSkinForGenre(genreTemplate.get());
  const bool equipped = selectedSkin.get() == (worn ? worn : userTrackSkins->GetDefaultTrackSkinTemplate());
  const bool owned = userTrackSkins->IsUnlocked(selectedSkin.get());
  state->SetStateActive("equipped", equipped);
  state->SetStateActive("owned", owned);
  state->SetStateActive("ownedNotEquipped", owned && !equipped);
  state->SetStateActive("notOwned", !owned);
}

Task<> TrackSkinPreviewDialog::EquipSkinClicked() {
  if (genreTemplate) {
    auto audit = New<commands::LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit>(selectedSkin->Root());
    audit->genre_id = genreTemplate->id;
    audit->trackSkin_id = selectedSkin->id;
    vexorClient->Execute(audit);
  } else {
    auto audit = New<commands::SetGlobalTrackSkin_VexorAudit>(selectedSkin->Root());
    audit->trackSkin_id = selectedSkin->id;
    vexorClient->Execute(audit);
  }
  InteractionLock lock(*eventBus, kEquipTrackSkinLock);
  UpdateState();
  if (previewSource == PreviewSource::rewardFlow) co_await equipFeedbackMotion->PlayCoroutine();
  else co_await Wait(kShownAsEquipped);
  lock.End();
  Close();
}

Task<> TrackSkinPreviewDialog::TransitionOut() {
  if (onClosedCallback) std::exchange(onClosedCallback, {})();
  return UIDialog::TransitionOut();
}

void TrackSkinPreviewDialog::OnTransitionOutComplete() {
  previewUI->HideImage3DRender();
  UIDialog::OnTransitionOutComplete();
}

}  // namespace lumaro
