#include "game/devtools/autorunner/ObjectFinderUtils.h"

#include <regex>

#include "engine/scene/Transform.h"

namespace lumaro {

namespace {

using Objects = ObjectFinderUtils::Objects;

// Returns nullopt for an empty or invalid pattern. An invalid pattern only logs a warning, because an error in the
// engine's log would restart the game.
std::optional<std::regex> Compile(std::string_view pattern) {
  if (pattern.empty()) return {};
  try {
    return std::regex(pattern.begin(), pattern.end(), std::regex::icase);
  } catch (const std::regex_error& error) {
    Logger::WarnCh("ObjectFinder", Concat("'", pattern, "' is no pattern: "), error.what());
    return {};
  }
}

bool MatchesAll(const std::regex& pattern, const std::string& name) {
  std::smatch first;
  return !name.empty() && std::regex_search(name, first, pattern) && first.length() == static_cast<long>(name.size());
}

void Collect(const SceneObject& object, Objects& all) {
  all.push_back(const_cast<SceneObject*>(&object));
  for (Transform* child : object.Transform()->Children()) Collect(*child->Owner(), all);
}

Objects HierarchyOf(const SceneObject& object) {
  Objects all;
  Collect(object, all);
  return all;
}

Objects AllObjects() {
  Objects all;
  for (Scene* scene : SceneManager::Scenes())
    for (SceneObject* root : scene->RootObjects()) Collect(*root, all);
  for (SceneObject* root : KeptObjects()) Collect(*root, all);
  return all;
}

Objects ChildrenOf(const Objects& parents) {
  Objects children;
  for (SceneObject* parent : parents)
    for (Transform* child : parent->Transform()->Children()) children.push_back(child->Owner().get());
  return children;
}

Objects Below(const Objects& ancestors) {
  Objects all;
  for (SceneObject* ancestor : ancestors) Collect(*ancestor, all);
  return all;
}

Component* FirstOf(const SceneObject& object, const ComponentType& type) {
  for (Component* component : object.GetComponents<Component>())
    if (type.cast(component)) return component;
  return nullptr;
}

void AddComponents(const SceneObject& object, const ObjectFinderUtils::Types& types, std::vector<Component*>& found) {
  for (const ComponentType* type : types)
    if (Component* component = FirstOf(object, *type)) found.push_back(component);
}

std::vector<std::string_view> PartsOf(std::string_view path) {
  std::vector<std::string_view> parts;
  for (std::size_t start = 0;;) {
    const std::size_t slash = path.find('/', start);
    parts.push_back(path.substr(start, slash - start));
    if (slash == path.npos) return parts;
    start = slash + 1;
  }
}

}  // namespace

std::vector<Component*> ObjectFinderUtils::GetComponents(
    std::string_view path, const Types& componentTypes, const Objects& searchObjects) {
  constexpr std::string_view kWildcard = "...";
  Objects reached = searchObjects;
  bool isAnywhere = searchObjects.empty(), skipsLevels = false;
  for (const std::string_view part : PartsOf(path)) {
    if (part == kWildcard) {
      if (std::exchange(skipsLevels, true)) {
        Logger::WarnCh("ObjectFinder", Concat("Invalid path contains 2 wildcards in a row: ", path));
        return {};
      }
      continue;
    }
    const std::optional<std::regex> pattern = Compile(part);
    if (!pattern) return {};
    Objects searched = isAnywhere ? AllObjects() : skipsLevels ? Below(reached) : ChildrenOf(reached);
    std::erase_if(searched, [&](SceneObject* object) { return !MatchesAll(*pattern, object->Name()); });
    if (searched.empty()) return {};
    reached = std::move(searched);
    isAnywhere = skipsLevels = false;
  }
  if (isAnywhere) return FindObjects(componentTypes);
  std::vector<Component*> found;
  for (SceneObject* object : skipsLevels ? Below(reached) : reached) {
    std::vector<Component*> here;
    AddComponents(*object, componentTypes, here);
    for (Component* component : here)
      if (skipsLevels || std::ranges::find(found, component) == found.end()) found.push_back(component);
  }
  return found;
}

std::vector<Component*> ObjectFinderUtils::FindObjects(const Types& componentTypes) {
  std::vector<Component*> found;
  for (SceneObject* object : AllObjects()) AddComponents(*object, componentTypes, found);
  return found;
}

std::vector<Component*> ObjectFinderUtils::FindObjectsInScene(const Scene& scene, const Types& componentTypes) {
  std::vector<Component*> found;
  for (SceneObject* root : scene.RootObjects())
    for (Component* component : FindObjectsInChildren(*root, componentTypes)) found.push_back(component);
  return found;
}

std::vector<Component*> ObjectFinderUtils::FindObjectsInChildren(
    const SceneObject& rootObject, const Types& componentTypes) {
  std::vector<Component*> found;
  for (SceneObject* object : HierarchyOf(rootObject)) AddComponents(*object, componentTypes, found);
  return found;
}

std::vector<Component*> ObjectFinderUtils::FindObjectsWithParent(
    const Types& componentTypes, const ComponentType& parentType) {
  std::vector<Component*> found;
  for (Scene* scene : SceneManager::Scenes())
    for (SceneObject* root : scene->RootObjects())
      for (SceneObject* object : HierarchyOf(*root))
        if (FirstOf(*object, parentType))
          for (Component* component : FindObjectsInChildren(*object, componentTypes)) found.push_back(component);
  return found;
}

bool RegexHelper::RegexExactMatch(std::string_view pattern, std::string_view name) {
  const std::optional<std::regex> compiled = Compile(pattern);
  return compiled && MatchesAll(*compiled, std::string(name));
}

bool RegexHelper::RegexMatch(std::string_view pattern, std::string_view name) {
  const std::optional<std::regex> compiled = Compile(pattern);
  return compiled && !name.empty() && std::regex_search(name.begin(), name.end(), *compiled);
}

}  // namespace lumaro
