#include "game/frontend/leaderboards/brags/FriendBragElement_Slimline.h"

#include "engine/scene/Component.h"
#include "game/app/GameObjectUtils.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/SwayText.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "model/config/beatmaps.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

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
  Setup(bragger, brag.scoreToBeat.get(),
        logic::LiveOpsConfigExtensions::ResolveEmojiFromFriendBragTO(liveOpsEmojiConfig, &brag));
}

void FriendBragElement_Slimline::ShowScore(int score) { scoreLabel->SetLoc(score); }

}  // namespace lumaro
