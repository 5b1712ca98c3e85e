#pragma once
#include "logic/platform/CommandsRegistry.h"
#include "logic/platform/IVexorGameSetup.h"
#include "logic/platform/VexorConfig.h"

namespace lumaro::logic {

// This game, as the command platform sees it: its versions, its commands and its rules. The phone and the server make
// the same one.
class VexorGameSetup : public Object, public IVexorGameSetup {
 public:
  VexorGameSetup(VexorConfig config, Ref<IClock> clock);

  bool HeaderValidationsEnabled = true;

  int CurrentVersion() const override;
  int MinimumRequiredVersion() const override;
  VexorConfig& Config() override { return config; }
  Ref<IStartSessionCommand> CreateNewSessionCommand(const ClassFactory& factory) override;
  const CommandsRegistry& GetCommandsRegistry() const override { return cmdsRegistry; }
  IVexorDiBindingsRegistra* GetDiBindingsRegistrar() override { return bindings.get(); }
  Ref<IHeaderProcessor> CreateHeaderProcessor(const ClassFactory& factory) override;
  IClock& GetClock() override { return *vexorClock; }
  PlayerVexorDataTO* GetPlayerDataFromProfile(DrovikItem& profile) override;

 protected:
  CommandsRegistry cmdsRegistry;  // tests add commands of their own

 private:
  VexorConfig config;
  Ref<IClock> vexorClock;
  Ref<IVexorDiBindingsRegistra> bindings;
};

}  // namespace lumaro::logic
