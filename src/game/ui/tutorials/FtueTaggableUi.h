#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/widgets/IFtueTaggableUi.h"

namespace lumaro {

// Gives an object without a button a tag, so that tutorials can point at it.
class FtueTaggableUi final : public UIElement, public IFtueTaggableUi {
 public:
  const std::string& FtueTaggableId() const override { return ftueTriggerId; }
  SceneObject* FtueTaggableGameObject() const override { return Owner().get(); }
  void OnStarted() override {
    if (ftueTaggables && !ftueTriggerId.empty()) ftueTaggables->Register(this);
  }
  void OnDestroyed() override {
    if (ftueTaggables) ftueTaggables->Unregister(this);
  }

 private:
  Inject<FtueTaggedUis> ftueTaggables{optional};
  std::string ftueTriggerId;

 public:
  using Authored = Fields<Component, &FtueTaggableUi::ftueTriggerId>;
};

}  // namespace lumaro
