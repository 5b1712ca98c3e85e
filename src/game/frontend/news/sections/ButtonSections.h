// Story sections with a button: it opens a web page, claims a gift, or opens a screen of the game.
#pragma once
#include "game/frontend/news/sections/LiveopsNewsFeedSectionElement.h"
#include "game/frontend/news/sections/NewsfeedActions.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro::logic {
class DeeplinkRewardSystem;
enum class DeeplinkClaimState;
}  // namespace lumaro::logic

namespace lumaro {

class SwayURLHandler;
class UIButton;

class LiveopsNewsFeedSectionElement_URLButton final : public LiveopsNewsFeedSectionElement {
 public:
  void Setup(const newsfeed::URLButtonStoryContent& content);
  void OnCreated() override;

 private:
  void ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) override;
  void ButtonPressed();

  Inject<SwayURLHandler> swayURLHandler;
  Ref<UIButton> button;
  std::string url;

 public:
  using Self = LiveopsNewsFeedSectionElement_URLButton;
  using Authored = Fields<LiveopsNewsFeedSectionElement, &Self::button>;
};

enum class NewsfeedDeeplinkButtonLook { Invalid, AlreadyClaimed, Claimable };
class NewsfeedDeeplinkButtonUIState final : public TypedFlowMultiToggle<NewsfeedDeeplinkButtonLook> {
 public:
  using State = NewsfeedDeeplinkButtonLook;
  void Init() { Setup(); }
  void EnableSingleState(State stateToEnable) { ShowOnly(EnumName(stateToEnable)); }
  using Authored = Fields<TypedFlowMultiToggle<NewsfeedDeeplinkButtonLook>>;
};

// Claims the gift of a "deeplinkreward:" link, and shows whether the gift is still available. The gift is presented
// when the player closes the story.
class LiveopsNewsFeedSectionElement_DeeplinkButton final : public LiveopsNewsFeedSectionElement {
 public:
  void Setup(const newsfeed::URLButtonStoryContent& content);
  static NewsfeedDeeplinkButtonUIState::State GetButtonStateFromDeeplinkClaimState(
      logic::DeeplinkClaimState claimState);
  void OnCreated() override;

 private:
  void ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) override;
  void ButtonPressed();
  void RefreshState();
  void SetDeeplinkButtonState(NewsfeedDeeplinkButtonUIState::State value);

  Inject<SwayURLHandler> swayURLHandler;
  Inject<logic::DeeplinkRewardSystem> deeplinkRewardSystem;
  std::vector<Ref<UIButton>> claimButtons;
  Ref<NewsfeedDeeplinkButtonUIState> state;  // can be null
  std::string url;

 public:
  using Self = LiveopsNewsFeedSectionElement_DeeplinkButton;
  using Authored = Fields<LiveopsNewsFeedSectionElement, &Self::claimButtons, &Self::state>;
};

// Closes the story and opens a screen of the game. For an unknown action, that is the home screen.
class LiveopsNewsFeedSectionElement_ActionButton final : public LiveopsNewsFeedSectionElement {
 public:
  // If `buttonText` is empty, the action's own text is used.
  void Setup(const std::string& buttonText, std::string_view actionText);
  void OnCreated() override;

 private:
  void ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) override;
  void ButtonPressed();

  Inject<NewsfeedActions> actions;
  Ref<UIButton> button;
  NewsfeedActionButtonAction buttonAction = NewsfeedActionButtonAction::GotoHome;

 public:
  using Self = LiveopsNewsFeedSectionElement_ActionButton;
  using Authored = Fields<LiveopsNewsFeedSectionElement, &Self::button>;
};

}  // namespace lumaro
