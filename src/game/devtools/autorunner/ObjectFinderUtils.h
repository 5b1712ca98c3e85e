#pragma once
#include "engine/scene/SceneManager.h"

namespace lumaro {

// Finds components in the running game by a path of object names, for tools and robots:
//   ObjectFinderUtils::GetComponents<UIButton>("Sheet/.../Close")
// Each name is a pattern for a whole name, whatever its letters' case: "Item.*" finds "item_3". "..." stands for any
// number of levels. The first name may lie anywhere. Every call walks all objects: it is not for each frame.
class ObjectFinderUtils {
 public:
  using Types = std::vector<const ComponentType*>;

  static std::vector<Component*> GetComponents(std::string_view path, const Types& componentTypes);
  template <class T> static std::vector<T*> GetComponents(std::string_view path) {
    std::vector<T*> found;
    for (Component* component : GetComponents(path, Types{&ComponentTypeOf<T>()})) found.push_back(As<T>(component));
    return found;
  }
  template <class T> static T* GetComponent(std::string_view path) {  // the first; none: there is none
    const std::vector<T*> found = GetComponents<T>(path);
    return found.empty() ? nullptr : found.front();
  }

  // In the loaded scenes, then among the objects that are kept across scene loads. Inactive ones as well.
  static std::vector<Component*> FindObjects(const Types& componentTypes);
  // Below every object that has the parent's component. An object below two of them is found twice.
  static std::vector<Component*> FindObjectsWithParent(const Types& componentTypes, const ComponentType& parentType);
  static std::vector<Component*> FindObjectsInChildren(const SceneObject& rootObject, const Types& componentTypes);
  static std::vector<SceneObject*> GetPersistentRootObjects() { return KeptObjects(); }
};

struct RegexHelper {
  static bool RegexExactMatch(std::string_view pattern, std::string_view name);  // all of the name
  static bool RegexMatch(std::string_view pattern, std::string_view name);       // somewhere in it
};

}  // namespace lumaro
