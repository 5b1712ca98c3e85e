#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {

// What developers and testers do to a profile: a command like any other, so that the server does it too. Players may
// not. To add one: its line in the table of the .cpp.
class Cheat_VexorAuditCmd final : public AuditCommand<commands::Cheat_VexorAudit> {
 public:
  VexorResult Execute(const commands::Cheat_VexorAudit& audit) override;

 private:
  Inject<DiContainer> container;
};

}  // namespace lumaro::logic
