#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class SwayText;
class TrackSkinGenreElement;
class TrackSkinPicture;
class UIButton;

// Presents a track skin that the player has won. Its button opens TrackSkinPreviewDialog.
class TrackSkinRewardDialog final : public UIDialog {
 public:
  void Setup(const Ptr<LiveOpsTrackSkinTemplate>& unlockedTrackSkin, Callback<> onComplete);

  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  void ViewSkin();
  void TellTutorials(bool isShown);

  Inject<logic::VexorLegacyClient> vexorClient;

  Ref<TrackSkinPicture> trackSkinElement;
  Ref<TrackSkinGenreElement> genreBadge;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> viewSkinButton;
  Ref<SwayText> skinNameText, skinGenreText;

  Ptr<LiveOpsTrackSkinTemplate> unlockedTrackSkin;
  Ptr<config::SongGenreTemplate> genre;
  Callback<> onComplete;

 public:
  using Self = TrackSkinRewardDialog;
  using Authored = Fields<UIDialog, &Self::trackSkinElement, &Self::genreBadge, &Self::closeButtons,
                          &Self::viewSkinButton, &Self::skinNameText, &Self::skinGenreText>;
};

}  // namespace lumaro
