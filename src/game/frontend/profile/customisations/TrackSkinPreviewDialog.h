#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class UserTrackSkins;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMultiToggle;
class FtueBubbleTexts;
class ScreenManager;
class SwayText;
class TrackSkinGenreElement;
class TrackSkinPreviewUI;
class UIButton;

// Shows one skin on a track. The player can select it if they own it: for one genre, or for all songs if the genre is
// null.
class TrackSkinPreviewDialog final : public UIDialog {
 public:
  enum class PreviewSource { customisationsScreen, rewardFlow, totaliserEvent };

  static void Open(ScreenManager& screens, const Ptr<LiveOpsTrackSkinTemplate>& skin,
                   const Ptr<config::SongGenreTemplate>& genre, const Callback<>& onClose = {},
                   PreviewSource source = PreviewSource::customisationsScreen);
  void Setup(const Ptr<LiveOpsTrackSkinTemplate>& skin, const Ptr<config::SongGenreTemplate>& genre, Callback<> onClose,
             PreviewSource source);

  void OnInjected() override;

 protected:
  Task<> TransitionOut() override;
  void OnTransitionOutComplete() override;

 private:
  void UpdateState();
  Task<> EquipSkinClicked();

  Inject<logic::UserTrackSkins> userTrackSkins;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<FtueBubbleTexts> bubbleTexts;

  Ref<UIButton> closeBtnLeft, closeBtnRight;  // the right one is for the presentation of a won skin
  Ref<UIButton> equipBtn;
  Ref<FlowMotion> equipFeedbackMotion;  // played if the dialog was opened for a reward
  Ref<TrackSkinPreviewUI> previewUI;
  Ref<FlowMultiToggle> state;
  Ref<SwayText> skinNameLabel, skinGenreLabel;
  Ref<TrackSkinGenreElement> trackSkinGenreElement;

  Ptr<LiveOpsTrackSkinTemplate> selectedSkin;
  Ptr<config::SongGenreTemplate> genreTemplate;
  Callback<> onClosedCallback;
  PreviewSource previewSource = PreviewSource::customisationsScreen;

 public:
  using Self = TrackSkinPreviewDialog;
  using Authored =
      Fields<UIDialog, &Self::closeBtnLeft, &Self::closeBtnRight, &Self::equipBtn, &Self::equipFeedbackMotion,
             &Self::previewUI, &Self::state, &Self::skinNameLabel, &Self::skinGenreLabel, &Self::trackSkinGenreElement>;
};

}  // namespace lumaro
