#include "game/ui/popups/PopupScreen.h"

#include "core/text/Base64.h"
#include "engine/app/Application.h"
#include "engine/input/Fingers.h"
#include "engine/ui/Canvas.h"
#include "game/config/AppConfig.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/vantor.model.h"
#include "model/vexor.model.h"

namespace lumaro {

static void Write(const Ref<SwayText>& label, SwayLangTranslator* translated, const std::string& plain) {
  if (!label) return;
  if (translated) label->SetLoc(*translated);
  else label->SetLocalisedText(plain);
  label->Owner()->SetActive(translated || !plain.empty());  // a missing title leaves no gap
}

void PopupScreen::OnInjected() {
  UIDialog::OnInjected();
  if (ButtonPrefab) ButtonPrefab->Owner()->SetActive(false);
  CloseAtTap(*this, closeBtns);
  if (descriptionTextButton) descriptionTextButton->AddListener({this, &PopupScreen::OnTextAreaClicked});
}

void PopupScreen::Initialise(const Translation* title, const Translation* description, Callback<> actionA) {
  ResetButtons();
  if (TitleText) TitleText->SetLoc(title);
  if (DescriptionText) DescriptionText->SetLoc(description);
  OnClose = std::move(actionA);
  ShowWhoAndWhat();
  // Otherwise only the back key could close it.
  if (closeBtns.empty()) AddButton({.Loc = &SwayLang::GetTranslator("button-ok")});
}

void PopupScreen::Initialise(const ShowPopupWithButtonsEvent& event) {
  ResetButtons();
  Write(TitleText, event.TitleLoc, event.Title);
  Write(DescriptionText, event.DescriptionLoc, event.Description);
  ShowWhoAndWhat();
  for (const auto& button : {event.ButtonA, event.ButtonB, event.ButtonC})
    if (button.IsThere()) AddButton(button);
  disableBackButton = event.DisableBackButton;
  isOutdated = event.IsOutdated;
  whenClosedWithoutButton = event.ClosedByGame;
  if (disableBackButton && !whenClosedWithoutButton) whenClosedWithoutButton = event.ButtonA.Action;
  if (event.DisableBlurBackground) SetShouldBlurBackground(false);
}

void PopupScreen::OnUpdate() {
  if (CanClose() && isOutdated && isOutdated()) Close();
}

void PopupScreen::ResetButtons() {
  for (const Ref<UIButton>& button : BakedButtons) button->Owner()->SetActive(false);
  numButtons = 0;
}

void PopupScreen::AddButton(const ShowPopupWithButtonsEvent::Button& wanted) {
  Ref<UIButton> button;
  if (numButtons < BakedButtons.size()) button = BakedButtons[numButtons];
  else if (ButtonPrefab)
    button = engineFactory->InstantiateFromPrefab(ButtonPrefab, ButtonPrefab->Placement()->Parent());
  ++numButtons;
  if (!button) return Logger::ErrorCh("UI", 0, Name(), "has no room for the button", wanted.Text);
  button->Owner()->SetActive(true);
  button->GetComponent<Face>()->SetText(wanted.Loc ? wanted.Loc->ToString() : wanted.Text);
  ActAtTap(*this, button,
           {this, [this, action = wanted.Action, later = wanted.ActionAfterClose] { CloseWith(action, later); }});
}

void PopupScreen::CloseWith(const Callback<>& action, bool actionAfterClose) {
  whenClosedWithoutButton = {};
  if (actionAfterClose) return Close(action);
  Ref<PopupScreen> self = this;  // the action can destroy the popup
  if (action) action();
  if (self) Close();
}

Task<> PopupScreen::TransitionOut() {
  if (Callback<> action = std::exchange(OnClose, {})) action();
  return UIDialog::TransitionOut();
}

void PopupScreen::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  if (const Callback<> answer = std::exchange(whenClosedWithoutButton, {})) answer();
}

void PopupScreen::OnTextAreaClicked() {
  if (!DescriptionText) return;
  int link =
      DescriptionText->LinkAt(PrimaryPointer::Position(), CanvasOf(*DescriptionText)->RootCanvas()->ViewCamera());
  if (link >= 0 && DescriptionText->LinkId(link) == "privacy")
    Application::OpenUrl(Lang::Tran(gameConfig->Config->privacyPolicyUrlLoc()));
}

// Returns a code with the player's id and name for the support team. The encoding is no protection. It only prevents
// other people from reading the name on the screen.
static std::string SupportId(const vantor::model::MyProfileTO& profile) {
  const std::string& clide = profile.vexorData->clide;
  const std::string key = clide.substr(0, clide.find('-'));
  std::string name = profile.name;
  for (std::size_t i = 0; i < name.size() && !key.empty(); ++i)
    name[i] = static_cast<char>(name[i] ^ key[i % key.size()]);
  return key + "-" + ToBase64(name);
}

void PopupScreen::ShowWhoAndWhat() {
  if (VersionText) VersionText->SetLocalisedText(AppConfig::APP_VERSION);
  if (!ClideText) return;
  const bool known = profile && profile->vexorData;
  ClideText->Owner()->SetActive(known);
  if (known) ClideText->SetLocalisedText(SupportId(*profile));
}

void ErrorPopupScreen::Initialise(const ShowPopupWithButtonsEvent& event) {
  PopupScreen::Initialise(event);
  ErrorCodeLabel->Owner()->SetActive(event.ErrorCode != 0);
  if (event.ErrorCode)
    ErrorCodeLabel->SetLoc(SwayLang::GetTranslator("error-code").Bind("errorCode", std::to_string(event.ErrorCode)));
}

}  // namespace lumaro
