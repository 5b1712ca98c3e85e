#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// An object that tutorials can point at.
class IFtueTaggableUi {
 public:
  virtual ~IFtueTaggableUi() = default;
  virtual const std::string& FtueTaggableId() const = 0;
  virtual SceneObject* FtueTaggableGameObject() const = 0;
};

// All tagged objects of the session.
class FtueTaggedUis final : public Object {
 public:
  void Register(const Ref<IFtueTaggableUi>& element) { elements.push_back(element); }
  void Unregister(const Ref<IFtueTaggableUi>& element) { std::erase(elements, element); }
  const std::vector<Ref<IFtueTaggableUi>>& Elements() const { return elements; }
  // Returns the object that was registered last with this id, or null.
  IFtueTaggableUi* FindLastActiveElementById(std::string_view id) const {
    for (auto each = elements.rbegin(); each != elements.rend(); ++each)
      if (*each && (*each)->FtueTaggableId() == id) return each->get();
    return nullptr;
  }

 private:
  std::vector<Ref<IFtueTaggableUi>> elements;
};

}  // namespace lumaro
