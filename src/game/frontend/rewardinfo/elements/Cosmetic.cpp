#include "game/frontend/rewardinfo/elements/Cosmetic.h"

#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

using namespace vantor::commands;

Cosmetic Cosmetic::Of(const config::BaseRewardTemplate* reward) {
  if (auto* card = As<const config::CallingCardRewardTemplate>(reward)) return {.callingCard = card->callingCard()};
  if (auto* skin = As<const config::TrackSkinRewardTemplate>(reward)) return {.trackSkin = skin->trackSkin()};
  if (auto* icon = As<const config::ProfileIconRewardTemplate>(reward)) return {.profileIcon = icon->profileIcon()};
  if (auto* emoji = As<const config::EmojiRewardTemplate>(reward)) return {.emoji = emoji->emoji()};
  return {};
}

std::string_view Cosmetic::Kind() const {
  return callingCard ? "card" : trackSkin ? "skin" : profileIcon ? "icon" : emoji ? "emoji" : "";
}

void Cosmetic::Equip(logic::VexorLegacyClient& client) const {
  if (callingCard) {
    auto audit = New<SetCallingCard_VexorAudit>(callingCard->Root());
    audit->set_callingCard(callingCard.get());
    client.Execute(audit);
  } else if (trackSkin && trackSkin->genreLimits_id.empty()) {
    auto audit = New<SetGlobalTrackSkin_VexorAudit>(trackSkin->Root());
    audit->set_trackSkin(trackSkin.get());
    client.Execute(audit);
  } else if (trackSkin) {
    auto audit = New<LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit>(trackSkin->Root());
    audit->set_trackSkin(trackSkin.get());
    audit->genre_id = trackSkin->genreLimits_id[0];
    client.Execute(audit);
  } else if (profileIcon) {
    auto audit = New<SetProfileIcon_VexorAudit>(profileIcon->Root());
    audit->set_profileIcon(profileIcon.get());
    client.Execute(audit);
  }
}

}  // namespace lumaro
