#pragma once
// Commands that add and remove badges, and store the dates on which the player last looked.
#include "logic/platform/Commands.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserRoosters.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

template <class TAudit>
class RoosterCommand : public AuditCommand<TAudit> {
 protected:
  // Calls `call` for the audit's single key, and then for its list of keys.
  static void ForEachQuery(const TAudit& audit, auto call) {
    call(RoosterQuery{audit.query, audit.openEnded});
    for (const std::string& query : audit.queries) call(RoosterQuery{query, audit.openEnded});
  }
  Inject<UserRoosters> roosters;
};

class AddRooster_VexorAuditCmd final : public RoosterCommand<commands::AddRooster_VexorAudit> {
 public:
  VexorResult Execute(const commands::AddRooster_VexorAudit& audit) override {
    if (audit.openEnded && !audit.query.empty())
      return VexorResult::CreateFail(ErrorCodes::NullObject, Concat("Can't add wildcard query.", audit.query));
    roosters->Cmd_Add({audit.query});
    return VexorResult::CreateSuccess();
  }
};

class MarkSeenRooster_VexorAuditCmd final : public RoosterCommand<commands::MarkSeenRooster_VexorAudit> {
 public:
  VexorResult Execute(const commands::MarkSeenRooster_VexorAudit& audit) override {
    ForEachQuery(audit, [this](const RoosterQuery& query) { roosters->Cmd_MarkSeen(query); });
    return VexorResult::CreateSuccess();
  }
};

class RemoveSeenStringDatedRooster_VexorAuditCmd final
    : public RoosterCommand<commands::RemoveSeenStringDatedRooster_VexorAudit> {
 public:
  VexorResult Execute(const commands::RemoveSeenStringDatedRooster_VexorAudit& audit) override {
    ForEachQuery(audit, [this](const RoosterQuery& query) { roosters->Cmd_RemoveSeenDated(query); });
    return VexorResult::CreateSuccess();
  }
};

class MarkSeenDatedRooster_VexorAuditCmd final : public RoosterCommand<commands::MarkSeenDatedRooster_VexorAudit> {
 public:
  VexorResult Execute(const commands::MarkSeenDatedRooster_VexorAudit& audit) override {
    roosters->Cmd_MarkSeenDated(audit.key, audit.date());
    return VexorResult::CreateSuccess();
  }
};

class MarkSeenStringDatedRooster_VexorAuditCmd final
    : public RoosterCommand<commands::MarkSeenStringDatedRooster_VexorAudit> {
 public:
  VexorResult Execute(const commands::MarkSeenStringDatedRooster_VexorAudit& audit) override {
    roosters->Cmd_MarkSeenDated(audit.key, audit.date());
    return VexorResult::CreateSuccess();
  }
};

}  // namespace lumaro::logic
