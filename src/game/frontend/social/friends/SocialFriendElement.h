#pragma once
#include "game/services/social/SocialPlayer.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

class ProfileElement;
class ProfileStatsDataProvider;
class ScreenManager;
class SocialPlayers;
class SwayText;
class TimeSinceElement;
class UIButton;
class UserSocialFeedData;
struct AddFriendEvent;
struct RemoveFriendEvent;
struct RequestSocialPlayerLoadEvent;
struct ShowPopupWithButtonsEvent;

// One row of the friends' list: a player, or a line of text between players.
struct PlayerElementConfig {
  Ref<SocialPlayer> Profile{};
  std::string DividerLocalisedText{};
  Callback<> ClickCallback{};       // of a line that opens more rows
  bool SocialLoginButtons = false;  // the row with which the player links an account

  bool operator==(const PlayerElementConfig&) const = default;
};

class BaseSocialFriendElement : public BaseListItem<PlayerElementConfig> {};

class SocialFriendDividerElement final : public BaseSocialFriendElement {
 public:
  void Refresh() override;
  void OnStarted() override;

 private:
  Ref<SwayText> title;
  Ref<UIButton> button;  // may be missing

 public:
  using Authored =
      Fields<BaseSocialFriendElement, &SocialFriendDividerElement::title, &SocialFriendDividerElement::button>;
};

// The row in which the player links an account to find friends there. Its template holds its texts and buttons.
class SocialLoginButtonsElement final : public BaseSocialFriendElement {
 public:
  void Refresh() override {}
  using Authored = Fields<BaseSocialFriendElement>;
};

enum class PlayerRowState {
  IsFriend,
  CanBeRemoved,
  CanBeAddedAsFriend,
  FriendRequestSent,
  FriendRequestReceived,
  Loading
};
class PlayerElementState final : public TypedFlowMultiToggle<PlayerRowState> {};

// A player with what can be done about him now: ask, accept, decline, take back or remove. The row nods before it acts,
// and takes no second tap meanwhile.
class SocialFriendElement final : public BaseSocialFriendElement {
 public:
  void Refresh() override;
  void Clear() override;

  void OnInjected() override;

 private:
  void AddListeners() override;
  void RemoveListeners() override;
  void OnPlayerChanged(SocialPlayer*) { Refresh(); }
  void UpdateState(const SocialPlayer& player);
  void UpdateLabels(const SocialPlayer& player);
  std::optional<DateTime> LastNewsOf(const SocialPlayer& player) const;
  void AskToRemove();
  void Act(const Ref<SocialPlayer>& player, bool connects, const std::string& socialSource = {});
  void RunPendingAction();

  Inject<ProfileStatsDataProvider> profileStatsDataProvider;
  Inject<ScreenManager> screenManager;
  Inject<SocialPlayers> players;
  Inject<UserSocialFeedData> feedData;
  Inject<Signal<AddFriendEvent>> addFriend;
  Inject<Signal<RemoveFriendEvent>> removeFriend;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadSocialPlayerDispatcher;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;

  Ref<PlayerElementState> state;
  Ref<ProfileElement> profileElement;
  Ref<SwayText> friendRequestNameLabel, friendRequestSubLabelAndNameId;
  Ref<TimeSinceElement> timeSince;
  Ref<SceneObject> gkidFriendGO;  // marks a friend who comes from the linked account
  Ref<UIButton> addFriendButton, cancelFriendRequestButton, acceptFriendRequestButton, declineFriendRequestButton;
  Ref<UIButton> removeFriendRequestButton, viewProfileButton;

  Callback<> pendingAction;

 public:
  using Self = SocialFriendElement;
  using Authored =
      Fields<BaseSocialFriendElement, &Self::state, &Self::profileElement, &Self::friendRequestNameLabel,
             &Self::friendRequestSubLabelAndNameId, &Self::timeSince, &Self::gkidFriendGO, &Self::addFriendButton,
             &Self::cancelFriendRequestButton, &Self::acceptFriendRequestButton, &Self::declineFriendRequestButton,
             &Self::removeFriendRequestButton, &Self::viewProfileButton>;
};

}  // namespace lumaro
