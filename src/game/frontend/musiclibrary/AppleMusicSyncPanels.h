#pragma once
#include "game/text/SwayText.h"
#include "game/ui/UIElement.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

class EngineFactory;
class FlowChain;
class ProgressBar;
namespace musickit {
class MusicKitStatus;
}

// The panels of AppleMusicSyncDialog. It shows one at a time.

// Offers to link the music library. Shown before the player has subscribed to the music service or given permission.
class AppleMusicSyncDialog_Signup final : public UIElement {
 public:
  void Setup(const Callback<>& onSignup, const Callback<>& onClose);

 private:
  std::vector<Ref<UIButton>> signupButtons, closeButtons;

 public:
  using Authored =
      Fields<UIElement, &AppleMusicSyncDialog_Signup::signupButtons, &AppleMusicSyncDialog_Signup::closeButtons>;
};

class AppleMusicSyncDialog_InProgress final : public UIElement {
 public:
  void Setup(const std::string& textId, float progress = 0);

 private:
  Ref<SwayText> progressText;
  Ref<ProgressBar> progressBar;

 public:
  using Authored =
      Fields<UIElement, &AppleMusicSyncDialog_InProgress::progressText, &AppleMusicSyncDialog_InProgress::progressBar>;
};

// Shows a message and one or more buttons.
class AppleMusicSyncDialog_Popup final : public UIElement {
 public:
  struct PopupButtonSetup {
    const char* textId;
    Callback<> OnPressCallback;
  };
  void SetupPopup(const char* headerId, const char* bodyId, const std::vector<PopupButtonSetup>& buttonSetups);

 private:
  Inject<EngineFactory> engineFactory;
  Ref<UIButton> popupButtonPrefab;
  Ref<SwayText> titleText, bodyText;
  std::vector<Ref<UIButton>> buttons;

 public:
  using Self = AppleMusicSyncDialog_Popup;
  using Authored = Fields<UIElement, &Self::popupButtonPrefab, &Self::titleText, &Self::bodyText>;
};

// Shown after a successful sync.
class AppleMusicSyncDialog_SyncComplete final : public UIElement {
 public:
  void Setup(const Callback<>& onClose) { continueButton->AddListener(onClose); }
  void RefreshAndShow(bool hasReward);

 private:
  Inject<musickit::MusicKitStatus> musicKitStatus;
  Ref<UIButton> continueButton;
  Ref<SwayText> bodyText;
  Ref<FlowChain> showAnimation;

 public:
  using Self = AppleMusicSyncDialog_SyncComplete;
  using Authored = Fields<UIElement, &Self::continueButton, &Self::bodyText, &Self::showAnimation>;
};

}  // namespace lumaro
