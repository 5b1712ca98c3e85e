#pragma once
#include "engine/assets/SceneManager.h"

namespace lumaro {

// Finds components in the running game by a path of object names, for tools and automatic players:
//   ObjectFinderUtils::GetComponents<UIButton>("Sheet/.../Close")
// Each name is a regular expression for the whole name, and ignores case: "Item.*" finds "item_3". "..." stands for any
// number of levels. The path can start at any object, or if there are `searchObjects`, at one of their children. Each
// call searches all objects, so do not call this in every frame.
class ObjectFinderUtils {
 public:
  using Types = std::vector<const ComponentType*>;
  using Objects = std::vector<SceneObject*>;

  static std::vector<Component*> GetComponents(
      std::string_view path, const Types& componentTypes, const Objects& searchObjects = {});
  template <class T> static std::vector<T*> GetComponents(std::string_view path, const Objects& searchObjects = {}) {
    std::vector<T*> found;
    for (Component* component : GetComponents(path, Types{&ComponentTypeOf<T>()}, searchObjects))
      found.push_back(As<T>(component));
    return found;
  }
  template <class T> static T* GetComponent(std::string_view path) {  // returns the first one, or null
    const std::vector<T*> found = GetComponents<T>(path);
    return found.empty() ? nullptr : found.front();
  }

  // Searches the loaded scenes, and then the objects that are kept when scenes change. Also finds inactive objects.
  static std::vector<Component*> FindObjects(const Types& componentTypes);
  static std::vector<Component*> FindObjectsInScene(const Scene& scene, const Types& componentTypes);
  // Searches below every object that has a component of the parent's type. An object below two of them is returned
  // twice.
  static std::vector<Component*> FindObjectsWithParent(const Types& componentTypes, const ComponentType& parentType);
  static std::vector<Component*> FindObjectsInChildren(const SceneObject& rootObject, const Types& componentTypes);
  // Only on objects whose whole name matches the regular expression.
  template <class T> static std::vector<T*> FindObjectsInChildren(SceneObject& rootObject, std::string_view name) {
    return GetComponents<T>(Concat(".../", name), {&rootObject});
  }
  static std::vector<SceneObject*> GetPersistentRootObjects() { return KeptObjects(); }
};

struct RegexHelper {
  static bool RegexExactMatch(std::string_view pattern, std::string_view name);  // matches the whole name
  static bool RegexMatch(std::string_view pattern, std::string_view name);       // matches any part of the name
};

}  // namespace lumaro
