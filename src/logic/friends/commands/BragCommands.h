#pragma once
#include "logic/friends/UserFriendBrags.h"
#include "logic/platform/Commands.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.notifications.h"

namespace lumaro::logic {

class UserDebugData;

class HideBrag_VexorAuditCmd final : public AuditCommand<commands::HideBrag_VexorAudit> {
 public:
  VexorResult Execute(const commands::HideBrag_VexorAudit& audit) override;

 private:
  Inject<UserFriendBrags> brags;
};

class FriendBragReceived_VexorAuditCmd final : public AuditCommand<commands::FriendBragReceived_VexorAudit> {
 public:
  VexorResult Execute(const commands::FriendBragReceived_VexorAudit& audit) override;

 private:
  bool IsNews(DateTime when);
  void AddBrag(const kestrun::vantor::notifications::Nudge_Notification& brag, const std::string& friendClide,
               DateTime now);

  Inject<FeatureFlags> featureFlags;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserDebugData> debugData;
  Inject<UserFriendBrags> brags;
};

// Each friend gets only one brag for a song.
class FriendBragSent_VexorAuditCmd final : public AuditCommand<commands::FriendBragSent_VexorAudit> {
 public:
  VexorResult Execute(const commands::FriendBragSent_VexorAudit& audit) override;

 private:
  Inject<UserBeatmaps> beatmaps;
};

// The friend has a better score now, which becomes the score to beat.
class FriendLeaderboardSynced_VexorAuditCmd final : public AuditCommand<commands::FriendLeaderboardSynced_VexorAudit> {
 public:
  VexorResult Execute(const commands::FriendLeaderboardSynced_VexorAudit& audit) override;

 private:
  Inject<GameConfig> gameConfig;
  Inject<UserFriendBrags> brags;
};

}  // namespace lumaro::logic
