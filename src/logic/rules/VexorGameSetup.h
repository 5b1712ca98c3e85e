#pragma once
#include "logic/platform/CommandsRegistry.h"
#include "logic/platform/IVexorGameSetup.h"
#include "logic/platform/VexorConfig.h"

namespace lumaro::logic {

// Describes this game to the command platform: its versions, commands and rules. The phone and the server use the same
// class.
class VexorGameSetup : public Object, public IVexorGameSetup {
 public:
  VexorGameSetup(VexorConfig config, Ref<IClock> clock);

  bool HeaderValidationsEnabled = true;

  int CurrentVersion() const override;
  int MinimumRequiredVersion() const override;
  VexorConfig& Config() override { return config; }
  Ref<IStartSessionCommand> CreateNewSessionCommand(
      const IClassFactoryConstraint<IStartSessionCommand>& factory) override;
  const CommandsRegistry& GetCommandsRegistry() const override { return cmdsRegistry; }
  IVexorDiBindingsRegistra* GetDiBindingsRegistrar() override { return bindings.get(); }
  Ref<IHeaderProcessor> CreateHeaderProcessor(const IClassFactoryConstraint<IHeaderProcessor>& factory) override;
  IClock& GetClock() override { return *vexorClock; }
  PlayerVexorDataTO* GetPlayerDataFromProfile(DrovikItem& profile) override;

 protected:
  CommandsRegistry cmdsRegistry;  // tests add their own commands

 private:
  VexorConfig config;
  Ref<IClock> vexorClock;
  Ref<IVexorDiBindingsRegistra> bindings;
};

}  // namespace lumaro::logic
