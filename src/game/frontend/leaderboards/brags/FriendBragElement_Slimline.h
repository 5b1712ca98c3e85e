#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "model/liveopsemojiconfig.fwd.h"
#include "model/vantor.model/social.fwd.h"

namespace lumaro {

class ProfileElement;
class SocialPlayer;
class SocialPlayers;
class StreamableEmoji;
class SwayText;
struct RequestSocialPlayerLoadEvent;

// Shows a player with a score, and optionally an emoji. Template: Managed/social/BragCard.
class FriendBragElement_Slimline final : public UIElement {
 public:
  void Setup(SocialPlayer& player, const BeatmapScore* score, const Ptr<LiveOpsEmojiTemplate>& emote = {});
  void Setup(const model::FriendBragTO& brag);  // shows the friend who sent the brag, and the score to beat
  void ShowScore(int score);

 private:
  Inject<SocialPlayers> socialPlayers;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> liveOpsEmojiConfig;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadPlayerDispatcher;

  Ref<ProfileElement> profileElement;
  Ref<SwayText> scoreLabel;
  Ref<StreamableEmoji> streamableEmoji;

 public:
  using Self = FriendBragElement_Slimline;
  using Authored = Fields<UIElement, &Self::profileElement, &Self::scoreLabel, &Self::streamableEmoji>;
};

}  // namespace lumaro
