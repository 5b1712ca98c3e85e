#include "game/frontend/leaderboards/brags/BragSender.h"

#include "game/frontend/leaderboards/brags/EmojiSelectorDialog.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayer.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/beatmaps.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.commands/friends.h"

namespace lumaro {

void BragSender::Brag(const Ref<SocialPlayer>& target, const Ptr<BeatmapTemplate>& beatmap,
                      const Ptr<BeatmapScore>& score, Callback<> onSent) {
  EmojiSelectorDialog::Open(
      *screenManager, target->Name(), *beatmap,
      {this, [=, this](const Ptr<LiveOpsEmojiTemplate>& emoji) {
         nudgeFriendDispatcher->Dispatch({target, beatmap, score, emoji});
         auto audit = New<commands::FriendBragSent_VexorAudit>(beatmap->Root());
         audit->targetPlayerId = target->Clide;
         audit->set_beatmap(beatmap.get());
         vexorClient->Execute(audit);
         if (onSent) onSent();
       }});
}

}  // namespace lumaro
