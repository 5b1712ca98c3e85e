#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro::logic {

// Changes a profile for developers and testers. It is a normal command, so the server runs it too. Players are not
// allowed to use it. To add a cheat, add its line to the table in the .cpp.
class Cheat_VexorAuditCmd final : public AuditCommand<commands::Cheat_VexorAudit> {
 public:
  VexorResult Execute(const commands::Cheat_VexorAudit& audit) override;

 private:
  Inject<DiContainer> container;
};

}  // namespace lumaro::logic
