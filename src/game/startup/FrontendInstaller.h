#pragma once
#include "game/app/contexts/IDiInstaller.h"

namespace lumaro {

class FrontendInstaller final : public DiInstaller {
 public:
  void InstallTo(DiEngineContainer& container) override;
};

}  // namespace lumaro
