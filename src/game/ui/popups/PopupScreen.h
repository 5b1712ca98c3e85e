#pragma once
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/UIDialog.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class SwayText;
class UIButton;

// A message with buttons, usually up to three. To open one, fire a ShowPopupEvent or a ShowPopupWithButtonsEvent.
class PopupScreen : public UIDialog {
 public:
  using UIDialog::Initialise;
  // actionA is called each time the popup closes
  void Initialise(const Translation* title, const Translation* description, Callback<> actionA);
  virtual void Initialise(const ShowPopupWithButtonsEvent& event);
  void AddButton(const ShowPopupWithButtonsEvent::Button& button);  // after Initialise, for more than three buttons
  void SetAnalyticTrackingName(std::string name) { analayticsTrackingName = std::move(name); }
  std::string AnalayticsTrackingName() const override {
    return analayticsTrackingName.empty() ? UIDialog::AnalayticsTrackingName() : analayticsTrackingName;
  }

  BackKey OnBackKey() override { return disableBackButton ? BackKey::Stays : UIDialog::OnBackKey(); }
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Task<> TransitionOut() override;
  void OnTransitionOutComplete() override;

 private:
  void ResetButtons();
  void CloseWith(const Callback<>& action, bool actionAfterClose);
  void OnTextAreaClicked();
  void ShowWhoAndWhat();

  Inject<vantor::model::MyProfileTO> profile{optional};  // null before a session

  Ref<SwayText> TitleText, DescriptionText;
  Ref<UIButton> descriptionTextButton;      // covers the description, which can contain links
  Ref<UIButton> ButtonPrefab;               // copied when BakedButtons are not enough
  std::vector<Ref<UIButton>> BakedButtons;  // the buttons in the template, starting with ButtonA
  std::vector<Ref<UIButton>> closeBtns;
  Ref<SwayText> VersionText, ClideText;
  Callback<> OnClose;
  bool disableBackButton = false;
  Func<bool> isOutdated;
  Callback<> whenClosedWithoutButton;  // the game can close the popup
  std::size_t numButtons = 0;
  std::string analayticsTrackingName;

 public:
  using Authored =
      Fields<UIDialog, &PopupScreen::TitleText, &PopupScreen::DescriptionText, &PopupScreen::descriptionTextButton,
             &PopupScreen::ButtonPrefab, &PopupScreen::BakedButtons, &PopupScreen::closeBtns, &PopupScreen::VersionText,
             &PopupScreen::ClideText>;
};

// A popup that also shows the error code. The player can tell this code to the support team.
class ErrorPopupScreen final : public PopupScreen {
 public:
  using PopupScreen::Initialise;
  void Initialise(const ShowPopupWithButtonsEvent& event) override;

 private:
  Ref<SwayText> ErrorCodeLabel;

 public:
  using Authored = Fields<PopupScreen, &ErrorPopupScreen::ErrorCodeLabel>;
};

}  // namespace lumaro
