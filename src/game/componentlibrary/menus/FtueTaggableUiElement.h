#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/IFtueTaggableUi.h"

namespace lumaro {

// Gives a row of a list a tag, so that tutorials can point at it or at a part of it. The tag is set when the row is
// filled.
class FtueTaggableUiElement final : public Component, public IFtueTaggableUi {
 public:
  void SetElementTag(std::string id) { tagId = std::move(id); }
  const std::string& FtueTaggableId() const override { return tagId; }
  SceneObject* FtueTaggableGameObject() const override { return (tagElement ? tagElement : Owner()).get(); }
  void OnStarted() override {
    if (ftueTaggables) ftueTaggables->Register(this);
  }
  void OnDestroyed() override {
    if (ftueTaggables) ftueTaggables->Unregister(this);
  }

 private:
  Inject<FtueTaggedUis> ftueTaggables{optional};
  std::string tagId;
  Ref<SceneObject> tagElement;

 public:
  using Authored = Fields<Component, &FtueTaggableUiElement::tagId, &FtueTaggableUiElement::tagElement>;
};

}  // namespace lumaro
