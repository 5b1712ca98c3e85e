#include "logic/rules/VexorGameSetup.h"

#include "logic/platform/VexorLogicVersions.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/rules/RuleLists.h"
#include "logic/rules/VexorCommandsRegistrar.h"
#include "logic/rules/VexorDiBindingsInstaller.h"
#include "logic/rules/VexorHeaderProcessor.h"
#include "logic/session/StartVexorSessionCommand.h"

namespace lumaro::logic {

VexorGameSetup::VexorGameSetup(VexorConfig config, Ref<IClock> clock)
    : config(config), vexorClock(std::move(clock)), bindings(New<VexorDiBindingsInstaller>()) {
  VexorCommandsRegistrar::RegisterTo(cmdsRegistry);
  SetRewardKinds();
}

int VexorGameSetup::CurrentVersion() const { return VexorLogicVersions::CURRENT_VERSION; }
int VexorGameSetup::MinimumRequiredVersion() const { return VexorLogicVersions::MIN_REQUIRED_VERSION; }

Ref<IStartSessionCommand> VexorGameSetup::CreateNewSessionCommand(
    const IClassFactoryConstraint<IStartSessionCommand>& factory) {
  return factory.CreateInstance<StartVexorSessionCommand>();
}
Ref<IHeaderProcessor> VexorGameSetup::CreateHeaderProcessor(const IClassFactoryConstraint<IHeaderProcessor>& factory) {
  return factory.CreateInstance<VexorHeaderProcessor>();
}

PlayerVexorDataTO* VexorGameSetup::GetPlayerDataFromProfile(DrovikItem& profile) {
  return EnsureRecord(Cast<MyProfileTO>(&profile)->vexorData, profile.Root()).get();
}

}  // namespace lumaro::logic
