#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

class UserCallingCards;
class UserPlayerCustomisations;
class UserProfileIcons;
class UserRoosters;
class UserTrackSkins;

// The commands for the look of the player's profile and of the track.

class SetCallingCard_VexorAuditCmd final : public AuditCommand<commands::SetCallingCard_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetCallingCard_VexorAudit& audit) override;

 private:
  Inject<UserCallingCards> callingCards;
  Inject<UserRoosters> roosters;
};

class SetProfileIcon_VexorAuditCmd final : public AuditCommand<commands::SetProfileIcon_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetProfileIcon_VexorAudit& audit) override;

 private:
  Inject<UserProfileIcons> icons;
  Inject<UserRoosters> roosters;
};

class SetPlayerCustomisation_VexorAuditCmd final : public AuditCommand<commands::SetPlayerCustomisation_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetPlayerCustomisation_VexorAudit& audit) override;

 private:
  Inject<UserPlayerCustomisations> customisations;
};

class SetGlobalTrackSkin_VexorAuditCmd final : public AuditCommand<commands::SetGlobalTrackSkin_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetGlobalTrackSkin_VexorAudit& audit) override;

 private:
  Inject<UserTrackSkins> trackSkins;
};

class LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAuditCmd final
    : public AuditCommand<commands::LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit> {
 public:
  VexorResult Execute(const commands::LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit& audit) override;

 private:
  Inject<UserTrackSkins> trackSkins;
};

}  // namespace lumaro::logic
