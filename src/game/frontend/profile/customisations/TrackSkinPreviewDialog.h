#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class UserTrackSkins;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMultiToggle;
class ScreenManager;
class SwayText;
class TrackSkinPreviewUI;
class UIButton;

// One skin, large. An owned one is put on with a tap: for a genre, or without one for all songs.
class TrackSkinPreviewDialog final : public UIDialog {
 public:
  static void Open(ScreenManager& screens, const Ptr<LiveOpsTrackSkinTemplate>& skin,
                   const Ptr<config::SongGenreTemplate>& genre, const Callback<>& onClose = {});
  void Setup(const Ptr<LiveOpsTrackSkinTemplate>& skin, const Ptr<config::SongGenreTemplate>& genre,
             Callback<> onClose);

  void OnInjected() override;

 protected:
  Task<> TransitionOut() override;

 private:
  void UpdateState();
  Task<> EquipSkinClicked();

  Inject<logic::UserTrackSkins> userTrackSkins;
  Inject<logic::VexorLegacyClient> vexorClient;

  Ref<UIButton> closeButton, equipBtn;
  Ref<TrackSkinPreviewUI> previewUI;
  Ref<FlowMultiToggle> state;
  Ref<SwayText> skinNameLabel, skinGenreLabel;

  Ptr<LiveOpsTrackSkinTemplate> selectedSkin;
  Ptr<config::SongGenreTemplate> genreTemplate;
  Callback<> onClosedCallback;

 public:
  using Self = TrackSkinPreviewDialog;
  using Authored = Fields<UIDialog, &Self::closeButton, &Self::equipBtn, &Self::previewUI, &Self::state,
                          &Self::skinNameLabel, &Self::skinGenreLabel>;
};

}  // namespace lumaro
