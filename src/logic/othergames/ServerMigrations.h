#pragma once
#include "logic/platform/VexorResult.h"
#include "logic/profile/BaseSubProfile.h"

// Updates that a server runs on stored profiles outside a session. The client runs none of them.
namespace lumaro::logic {

class GradingSystem;
class UserBeatmaps;
class UserCallingCards;
class UserGrades;
class UserPlayerVisuals;
class UserProfileIcons;
class UserStarMilestones;
class UserTransactions;

// Gives the profile a calling card and an icon.
class ServerMigrationFromVersion15_0_To16_0 final : public Object {
 public:
  VexorResult Migrate();

 private:
  Inject<UserCallingCards> callingCards;
  Inject<UserPlayerVisuals> visuals;
  Inject<UserProfileIcons> profileIcons;
};

// Removes unseen transactions for grades of the old kind.
class ServerMigrationFromGradesToStars final : public Object {
 public:
  void MigrateProfile();

 private:
  Inject<UserTransactions> transactions;
};

// Computes grades for songs that were played before grades were stored, and counts stars and medals again.
class MigrateToStarsAndMedals final : public Object {
 public:
  VexorResult Migrate();
  std::string GetClide() const;

 private:
  Inject<GradingSystem> grading;
  Inject<MyProfileTO> profileTo;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserGrades> grades;
  Inject<UserStarMilestones> starMilestones;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
