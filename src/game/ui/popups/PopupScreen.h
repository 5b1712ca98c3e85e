#pragma once
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/UIDialog.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class SwayText;
class UIButton;

// A message with up to three answers. Nobody makes one: whoever has something to say fires ShowPopupEvent, or
// ShowPopupWithButtonsEvent.
class PopupScreen : public UIDialog {
 public:
  using UIDialog::Initialise;
  // however it is closed
  void Initialise(const Translation* title, const Translation* description, Callback<> actionA);
  virtual void Initialise(const ShowPopupWithButtonsEvent& event);
  void SetAnalyticTrackingName(std::string name) { analayticsTrackingName = std::move(name); }
  std::string AnalayticsTrackingName() const override {
    return analayticsTrackingName.empty() ? UIDialog::AnalayticsTrackingName() : analayticsTrackingName;
  }

  BackKey OnBackKey() override { return disableBackButton ? BackKey::Stays : UIDialog::OnBackKey(); }
  void OnInjected() override;

 protected:
  Task<> TransitionOut() override;

 private:
  void AddButton(const ShowPopupWithButtonsEvent::Button& button);
  void ResetButtons();
  void CloseWith(const Callback<>& action, bool actionAfterClose);
  void OnTextAreaClicked();
  void ShowWhoAndWhat();

  Inject<vantor::model::MyProfileTO> profile{optional};  // before a session there is none

  Ref<SwayText> TitleText, DescriptionText;
  Ref<UIButton> descriptionTextButton;      // over the description, which may hold links
  Ref<UIButton> ButtonPrefab;               // for more buttons than are drawn
  std::vector<Ref<UIButton>> BakedButtons;  // from the first answer on
  std::vector<Ref<UIButton>> closeBtns;
  Ref<SwayText> VersionText, ClideText;
  Callback<> OnClose;
  bool disableBackButton = false;
  std::size_t numButtons = 0;
  std::string analayticsTrackingName;

 public:
  using Authored =
      Fields<UIDialog, &PopupScreen::TitleText, &PopupScreen::DescriptionText, &PopupScreen::descriptionTextButton,
             &PopupScreen::ButtonPrefab, &PopupScreen::BakedButtons, &PopupScreen::closeBtns, &PopupScreen::VersionText,
             &PopupScreen::ClideText>;
};

// With the number of the error, so that the player can tell it to the support.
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
