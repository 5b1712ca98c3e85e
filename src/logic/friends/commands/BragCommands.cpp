#include "logic/friends/commands/BragCommands.h"

#include "data/ProtoInput.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/UserDebugData.h"
#include "model/vantor.notifications.h"

namespace lumaro::logic {

VexorResult HideBrag_VexorAuditCmd::Execute(const commands::HideBrag_VexorAudit& audit) {
  if (UserFriendBrags::Brag* brag = brags->Get(audit.bragId)) brag->hidden = true;
  return VexorResult::CreateSuccess();
}

// A notification may arrive again, long after the player has handled it.
bool FriendBragReceived_VexorAuditCmd::IsNews(DateTime when) {
  if (!featureFlags->SanitiseBrags()) return true;
  DateTime last = brags->Data().NotificationsLastCaptured();
  brags->Data().set_NotificationsLastCaptured(std::max(last, when));
  return when > last + debugData->GetDebugCheatSkipTimespan();
}

VexorResult FriendBragReceived_VexorAuditCmd::Execute(const commands::FriendBragReceived_VexorAudit& audit) {
  if (!audit.Brag) return VexorResult::CreateSuccess();
  const kestrun::vantor::notifications::Nudge_Notification& brag = *audit.Brag;
  std::string friendClide = !brag.sendingClide.empty() ? brag.sendingClide : brag.player ? brag.player->clide : "";
  if (IsNews(brag.timestamp())) AddBrag(brag, friendClide, audit.timestamp());
  model::BeatmapTO* owned = beatmaps->GetOwnedBeatmap(brag.beatmap());
  int best = owned && owned->HighestScore ? owned->HighestScore->absoluteScore : 0;
  // The player may send a new brag.
  if (owned && owned->BragState && brag.score && brag.score->absoluteScore > best)
    std::erase(owned->BragState->braggedToPlayers, friendClide);
  return VexorResult::CreateSuccess();
}

void FriendBragReceived_VexorAuditCmd::AddBrag(
    const kestrun::vantor::notifications::Nudge_Notification& brag, const std::string& friendClide, DateTime now) {
  if (friendClide.empty() || !brag.emoji()) return;
  auto entry = New<model::FriendBragTO>(brags->Data().Root());
  entry->id = brag.id;
  entry->braggerPlayerId = friendClide;
  entry->beatmap_id = brag.beatmap_id;
  entry->set_date(now);
  entry->set_dateOfLastUpdate(brag.timestamp());
  entry->emote_new_id = brag.emoji_id;
  if (brag.score) entry->scoreToBeat = DeepCopy(*brag.score);
  brags->AddBrag(entry);
}

VexorResult FriendBragSent_VexorAuditCmd::Execute(const commands::FriendBragSent_VexorAudit& audit) {
  model::BeatmapTO* owned = beatmaps->GetOwnedBeatmap(audit.beatmap());
  if (!owned) return VexorResult::CreateSuccess();
  if (!owned->BragState) owned->BragState = New<model::BeatmapBragStateTO>(owned->Root());
  auto& dared = owned->BragState->braggedToPlayers;
  if (!Contains(dared, audit.targetPlayerId)) dared.push_back(audit.targetPlayerId);
  return VexorResult::CreateSuccess();
}

VexorResult FriendLeaderboardSynced_VexorAuditCmd::Execute(const commands::FriendLeaderboardSynced_VexorAudit& audit) {
  for (UserFriendBrags::Brag* brag : brags->GetForSong(audit.beatmap()))
    for (const model::ClideAndScoreTO& entry : audit.entries) {
      if (entry.player != brag->braggerPlayerId ||
          (brag->scoreToBeat && entry.score <= brag->scoreToBeat->absoluteScore))
        continue;
      brag->scoreToBeat =
          BeatmapScoreExtensions::CreateFromAbsoluteScore(entry.score, GetDifficulty(audit.beatmap()), *gameConfig);
      brag->set_dateOfLastUpdate(audit.timestamp());
    }
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
