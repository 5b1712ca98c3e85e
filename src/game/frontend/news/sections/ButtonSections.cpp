#include "game/frontend/news/sections/ButtonSections.h"

#include "game/app/SwayURLHandler.h"
#include "game/text/Lang.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"

namespace lumaro {

// If the text is empty, the button keeps the label of its template.
static void SetButtonText(const UIButton& button, std::string_view text) {
  if (!text.empty()) button.GetComponent<Face>()->SetText(text);
}

void LiveopsNewsFeedSectionElement_URLButton::OnCreated() { button->AddListener({this, &Self::ButtonPressed}); }

void LiveopsNewsFeedSectionElement_URLButton::ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) {
  if (const auto* link = As<const newsfeed::URLButtonStoryContent>(&content)) Setup(*link);
}

void LiveopsNewsFeedSectionElement_URLButton::Setup(const newsfeed::URLButtonStoryContent& content) {
  url = content.url;
  SetButtonText(*button, content.buttonText);
  SizeUpdated();
}

void LiveopsNewsFeedSectionElement_URLButton::ButtonPressed() { swayURLHandler->HandleURL(url); }

void LiveopsNewsFeedSectionElement_DeeplinkButton::OnCreated() {
  for (const Ref<UIButton>& button : claimButtons) button->AddListener({this, &Self::ButtonPressed});
}

void LiveopsNewsFeedSectionElement_DeeplinkButton::ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) {
  if (const auto* link = As<const newsfeed::URLButtonStoryContent>(&content)) Setup(*link);
}

void LiveopsNewsFeedSectionElement_DeeplinkButton::Setup(const newsfeed::URLButtonStoryContent& content) {
  url = content.url;
  for (const Ref<UIButton>& button : claimButtons) SetButtonText(*button, content.buttonText);
  RefreshState();
}

void LiveopsNewsFeedSectionElement_DeeplinkButton::ButtonPressed() {
  swayURLHandler->HandleURL(url);
  RefreshState();
}

void LiveopsNewsFeedSectionElement_DeeplinkButton::RefreshState() {
  const std::string rewardId = SwayURLHandler::GetDeeplinkRewardId(url);
  const logic::DeeplinkClaimState claimState =
      rewardId.empty() ? logic::DeeplinkClaimState::NoRewardParameter
                       : deeplinkRewardSystem->GetClaimLinkResultFromRewardId(rewardId).claimState;
  SetDeeplinkButtonState(GetButtonStateFromDeeplinkClaimState(claimState));
  SizeUpdated();
}

NewsfeedDeeplinkButtonUIState::State LiveopsNewsFeedSectionElement_DeeplinkButton::GetButtonStateFromDeeplinkClaimState(
    logic::DeeplinkClaimState claimState) {
  using enum logic::DeeplinkClaimState;
  switch (claimState) {
    case AlreadyInPendingRewards:
    case AlreadyCollectedRewards: return NewsfeedDeeplinkButtonLook::AlreadyClaimed;
    case CanClaimLink: return NewsfeedDeeplinkButtonLook::Claimable;
    default: return NewsfeedDeeplinkButtonLook::Invalid;
  }
}

void LiveopsNewsFeedSectionElement_DeeplinkButton::SetDeeplinkButtonState(NewsfeedDeeplinkButtonUIState::State value) {
  if (!state) return;
  state->Init();
  state->EnableSingleState(value);
}

void LiveopsNewsFeedSectionElement_ActionButton::OnCreated() { button->AddListener({this, &Self::ButtonPressed}); }

void LiveopsNewsFeedSectionElement_ActionButton::ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) {
  if (const auto* action = As<const newsfeed::ActionButtonNewsFeedStoryContent>(&content))
    Setup(action->buttonText, action->action);
  if (const auto* link = As<const newsfeed::URLButtonStoryContent>(&content))
    Setup(link->buttonText, SwayURLHandler::GetActionId(link->url));
}

void LiveopsNewsFeedSectionElement_ActionButton::Setup(const std::string& buttonText, std::string_view actionText) {
  buttonAction = NewsfeedActions::GetButtonAction(actionText).value_or(NewsfeedActionButtonAction::GotoHome);
  if (buttonText.empty()) SetButtonText(*button, Lang::Tran(actions->GetTranslationForButtonAction(buttonAction)));
  else SetButtonText(*button, buttonText);
  SizeUpdated();
}

void LiveopsNewsFeedSectionElement_ActionButton::ButtonPressed() { actions->Perform(buttonAction, behaviourActions); }

}  // namespace lumaro
