#pragma once
#include "game/app/IDiUpdater.h"

namespace lumaro {

class DeveloperSettings;
class EngineFactory;

// Outlines the texts on the screen as the setting "Texts/Boxes" says: none, all, or those that do not fit.
class TextOutlines final : public Object, public IUpdatableBehaviour {
 public:
  void OnInjected() override { updater->AddUpdatable(this); }
  void Update() override;

 private:
  Inject<IDiUpdater> updater;
  Inject<DeveloperSettings> settings;
  Inject<EngineFactory> engineFactory;
  double nextLook = 0;  // real seconds since the start of the app
  bool isOn = false;
};

}  // namespace lumaro
