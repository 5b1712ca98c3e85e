#pragma once
#include "game/services/social/SocialPlayer.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro::logic {
class LeaderboardNaming;
}  // namespace lumaro::logic

namespace lumaro::net {
class RpcServices;
}  // namespace lumaro::net

namespace lumaro {

class BeatmapLeaderboardScreenHelperFrontend;
class ConnectionNotice;
class CreateProfileScreenController;
class FlowMotion;
class FriendLeaderboards;
class PlaySongScreenModel;
class ProfileElement;
class ProfileStatsDataProvider;
class ScreenManager;
class SocialPlayers;
class SwayText;
class TimeSinceElement;
class UIAnimCustomActionComponent;
class UIButton;
class UserSocialFeedData;
struct AddFriendEvent;
struct RemoveFriendEvent;
struct RequestSocialPlayerLoadEvent;
struct ShowPopupWithButtonsEvent;

// One row of the list of friends: a player, or a line of text.
struct PlayerElementConfig {
  Ref<SocialPlayer> Profile{};
  std::string DividerLocalisedText{};
  Callback<> ClickCallback{};       // for a line that opens more rows
  bool SocialLoginButtons = false;  // true: the row with the buttons to link an account

  bool operator==(const PlayerElementConfig&) const = default;
};

class BaseSocialFriendElement : public BaseListItem<PlayerElementConfig> {};

class SocialFriendDividerElement final : public BaseSocialFriendElement {
 public:
  void Refresh() override;
  void OnStarted() override;

 private:
  Ref<SwayText> title;
  Ref<UIButton> button;  // can be null

 public:
  using Authored =
      Fields<BaseSocialFriendElement, &SocialFriendDividerElement::title, &SocialFriendDividerElement::button>;
};

// The row where the user can link an account to find friends. The template contains its texts and buttons.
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
class PlayerElementState final : public TypedFlowMultiToggle<PlayerRowState> {
 public:
  using State = PlayerRowState;
};

// A player, with the possible actions: play against the friend, send, accept, decline or cancel a request, or remove
// the friend. A tap first plays an animation and then runs the action. Until then the row ignores other taps.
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
  void UpdatePose(SocialPlayerConnection connection);
  std::optional<DateTime> LastNewsOf(const SocialPlayer& player) const;
  Task<> ShowSongBoard();
  void AskToRemove();
  void Remove(const Ref<SocialPlayer>& player);
  bool HasName() const;
  Task<> ConnectWithName(Ref<FlowMotion> animation, Ref<SocialPlayer> player, std::string socialSource);
  void Act(const Ref<FlowMotion>& animation, const Ref<SocialPlayer>& player, bool connects,
           const std::string& socialSource = {});
  Task<> ActAfter(Ref<FlowMotion> animation);
  void RunPendingAction();

  Inject<EventBus> eventBus;
  Inject<BeatmapLeaderboardScreenHelperFrontend> songBoard;
  Inject<ConnectionNotice> connectionNotice;
  Inject<CreateProfileScreenController> createProfile;
  Inject<FriendLeaderboards> friendLeaderboards;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlaySongScreenModel> playSongModel;
  Inject<ProfileStatsDataProvider> profileStatsDataProvider;
  Inject<ScreenManager> screenManager;
  Inject<SocialPlayers> players;
  Inject<UserSocialFeedData> feedData;
  Inject<net::RpcServices> server;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<Signal<AddFriendEvent>> addFriend;
  Inject<Signal<RemoveFriendEvent>> removeFriend;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadSocialPlayerDispatcher;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;

  Ref<PlayerElementState> state;
  Ref<ProfileElement> profileElement;
  Ref<SwayText> friendRequestNameLabel, friendRequestSubLabelAndNameId;
  Ref<TimeSinceElement> timeSince;
  Ref<SceneObject> gkidFriendGO;  // shown for friends from the linked account
  Ref<UIButton> addFriendButton, cancelFriendRequestButton, acceptFriendRequestButton, declineFriendRequestButton;
  Ref<UIButton> removeFriendRequestButton, viewProfileButton;
  Ref<UIButton> playAgainstButton;  // opens the friends' scores of the chosen song, where the player can start it

  // One for each action. A row with an open request looks as animIsRequest leaves it.
  Ref<FlowMotion> animIsRequest, animRequestAccepted, animRequestDecline, animRequestCancel, animRequestRemove;
  // Can be null. 0: the height of a friend's row; 1: the height of all others.
  Ref<UIAnimCustomActionComponent> elementSizing;

  Callback<> pendingAction;

 public:
  using Self = SocialFriendElement;
  using Authored =
      Fields<BaseSocialFriendElement, &Self::state, &Self::profileElement, &Self::friendRequestNameLabel,
             &Self::friendRequestSubLabelAndNameId, &Self::timeSince, &Self::gkidFriendGO, &Self::addFriendButton,
             &Self::cancelFriendRequestButton, &Self::acceptFriendRequestButton, &Self::declineFriendRequestButton,
             &Self::removeFriendRequestButton, &Self::viewProfileButton, &Self::playAgainstButton, &Self::animIsRequest,
             &Self::animRequestAccepted, &Self::animRequestDecline, &Self::animRequestCancel, &Self::animRequestRemove,
             &Self::elementSizing>;
};

}  // namespace lumaro
