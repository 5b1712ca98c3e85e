#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/tutorials/IFtueTaggableUi.h"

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

// The same for the rows of a list. Their tag is set when the row is filled. Tutorials can point at a part of the row.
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
