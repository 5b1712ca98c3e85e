#include "logic/cosmetics/commands/CosmeticCommands.h"

#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/Require.h"
#include "logic/profile/UserRoosters.h"

namespace lumaro::logic {

static std::string IdText(std::uint32_t id) { return id ? Concat(id) : "NA"; }

VexorResult SetCallingCard_VexorAuditCmd::Execute(const commands::SetCallingCard_VexorAudit& audit) {
  std::uint32_t id = audit.callingCard_id;
  Require(callingCards->DoesExist(id), ErrorCodes::NullObject, "Trying to set invalid calling card id: ", IdText(id),
          " not found");
  callingCards->Cmd_SetCallingCard(id);
  roosters->Cmd_MarkSeen(callingCards->GetNewRoosterQueryFor(id));
  return VexorResult::CreateSuccess();
}

VexorResult SetProfileIcon_VexorAuditCmd::Execute(const commands::SetProfileIcon_VexorAudit& audit) {
  std::uint32_t id = audit.profileIcon_id;
  Require(icons->DoesExist(id), ErrorCodes::NullObject, "Trying to set invalid profile icon id: ", IdText(id),
          " not found");
  Require(icons->IsUnlocked(id), ErrorCodes::NullObject, "Trying to set profile icon id: ", IdText(id),
          " which has not been unlocked");
  icons->Cmd_SetProfileIcon(id);
  roosters->Cmd_MarkSeen(icons->GetNewRoosterQueryFor(id));
  return VexorResult::CreateSuccess();
}

VexorResult SetPlayerCustomisation_VexorAuditCmd::Execute(const commands::SetPlayerCustomisation_VexorAudit& audit) {
  const auto* wish = audit.Data.get();
  if (const auto* mode = As<const config::SetAccuracyModeAuditData>(wish))
    customisations->Cmd_SetAccuracyMode(mode->Enabled);
  else if (const auto* shuffle = As<const config::AutoShuffleEnabledCustomisationsAuditData>(wish))
    customisations->Cmd_SetAutoShuffleEnabled(shuffle->enabled);
  else if (const auto* text = As<const config::SetAccuracyTextAuditData>(wish))
    customisations->Cmd_SetAccuracyText(text->enabled);
  else if (wish) Logger::ErrorCh("Profile", ErrorCodes::DeprecatedCommand, "Deprecated audit data:", wish->Type().name);
  return VexorResult::CreateSuccess();
}

static VexorResult CheckTrackSkin(UserTrackSkins& owned, const UserTrackSkins::Skin* skin, const char* command) {
  Require(skin, ErrorCodes::NullRef, "Track Skin is null for ", command);
  if (owned.IsUnlocked(skin)) return VexorResult::CreateSuccess();
  return VexorResult::CreateFail(
      ErrorCodes::TrackSkinNotOwned, Concat("Track Skin is not owned for ", command, ": ", skin->id));
}

VexorResult SetGlobalTrackSkin_VexorAuditCmd::Execute(const commands::SetGlobalTrackSkin_VexorAudit& audit) {
  Require(CheckTrackSkin(*trackSkins, audit.trackSkin(), "SetGlobalTrackSkin_VexorAuditCmd"));
  trackSkins->Cmd_SetGlobalTrackSkin(audit.trackSkin_id);
  return VexorResult::CreateSuccess();
}

VexorResult LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAuditCmd::Execute(
    const commands::LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit& audit) {
  constexpr const char* kCommand = "LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAuditCmd";
  Require(audit.genre(), ErrorCodes::NullRef, "Genre is null for ", kCommand);
  Require(CheckTrackSkin(*trackSkins, audit.trackSkin(), kCommand));
  trackSkins->Cmd_SetTrackSkinForGenre(audit.genre_id, audit.trackSkin_id);
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
