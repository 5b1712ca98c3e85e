#include "game/frontend/social/brags/FriendBragElement_Slimline.h"

#include "engine/scene/Component.h"
#include "game/app/GameObjectUtils.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/frontend/profile/looks/ProfileElement.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/SwayText.h"
#include "model/config/beatmaps.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.model.h"

namespace lumaro {

LiveOpsEmojiTemplate* ResolveEmojiFromFriendBragTO(
    const liveopsemojiconfig::LiveOpsEmojiConfig& emojis, const model::FriendBragTO& brag) {
  for (std::uint32_t id : {brag.emote_new_id, brag.emote_legacy_id})
    if (LiveOpsEmojiTemplate* emoji = emojis.LiveOpsEmojis.ById(id)) return emoji;
  return emojis.LiveOpsEmojis.empty() ? nullptr : &*emojis.LiveOpsEmojis.begin();
}

void FriendBragElement_Slimline::Setup(
    SocialPlayer& player, const BeatmapScore* score, const Ptr<LiveOpsEmojiTemplate>& emote) {
  loadPlayerDispatcher->Dispatch({&player});
  profileElement->Setup(&player);
  ShowScore(score ? score->absoluteScore : 0);
  SetActiveIfExists(Ref<Component>(streamableEmoji), bool(emote));
  if (emote && streamableEmoji) streamableEmoji->Setup(emote);
}

void FriendBragElement_Slimline::Setup(const model::FriendBragTO& brag) {
  SocialPlayer& bragger = socialPlayers->GetOrCreatePlayer(brag.braggerPlayerId);
  Setup(bragger, brag.scoreToBeat.get(), ResolveEmojiFromFriendBragTO(*liveOpsEmojiConfig, brag));
}

void FriendBragElement_Slimline::ShowScore(int score) { scoreLabel->SetLoc(score); }

}  // namespace lumaro
