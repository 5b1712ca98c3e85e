#pragma once
#include "engine/scene/AuthoredValue.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A palette of templates for an authoring tool, sorted into categories. The game itself does not use it.
// The functions without a category use the active one. They do nothing if there is none.
class FlowToolkit final : public Component {
 public:
  struct StoreCategoryElement {
    Ref<Texture> icon;
    Ref<SceneObject> asset;  // the template
    bool isUnpacked = false;
    std::string iconPath;
    std::string Name() const { return asset ? asset->Name() : ""; }
    using Self = StoreCategoryElement;
    using Authored = Fields<void, &Self::icon, &Self::asset, &Self::isUnpacked, &Self::iconPath>;
  };
  using Elements = std::vector<StoreCategoryElement>;

  class StoreCategory final : public AuthoredValue {
   public:
    bool IsEditingName = false;
    std::string name = "Category";
    Ref<Texture> icon;
    Elements categoryAssets;
    bool IsValidPrefab(const SceneObject* prefab) const;  // whether the category lacks this template
    using Authored = Fields<AuthoredValue, &StoreCategory::IsEditingName, &StoreCategory::name, &StoreCategory::icon,
                            &StoreCategory::categoryAssets>;
  };

  StoreCategory* CreateCategory();
  void RemoveCategory(const StoreCategory* selectedCategory);
  const std::vector<Ref<StoreCategory>>& GetCategories() const { return storeCategories; }
  void SetCategory(StoreCategory* category) { ActiveCategory = category; }
  bool HasActiveCategory() const { return bool(ActiveCategory); }
  StoreCategory* GetCategoryByName(std::string_view categoryName) const;  // ignores the case; can return null
  bool HasCategory(std::string_view categoryName) const { return GetCategoryByName(categoryName); }
  bool IsEditingCategoryName() const;
  void StopEditingCategoryName();

  // Leaves out templates that the category already has.
  void StorePrefabs(StoreCategory* category, const std::vector<Ref<SceneObject>>& prefabs, int insertIndex);
  void StorePrefabs(const std::vector<Ref<SceneObject>>& prefabs, int insertIndex) {
    StorePrefabs(ActiveCategory.get(), prefabs, insertIndex);
  }
  void RemovePrefab(StoreCategory* category, const SceneObject* prefab);
  void RemovePrefab(const SceneObject* prefab) { RemovePrefab(ActiveCategory.get(), prefab); }
  Elements GetStoredPrefabs(const StoreCategory* category) const;
  Elements GetStoredPrefabs() const { return GetStoredPrefabs(ActiveCategory.get()); }
  void CleanStoredPrefabs();  // removes the templates that no longer exist

 private:
  Ref<StoreCategory> ActiveCategory;
  std::vector<Ref<StoreCategory>> storeCategories;

 public:
  using Authored = Fields<Component, &FlowToolkit::ActiveCategory, &FlowToolkit::storeCategories>;
};

// Marks the canvas in which an authoring tool draws the icons of a FlowToolkit.
class FlowToolkitIconCanvas final : public Component {
 public:
  bool IsCamera = false;
  using Authored = Fields<Component, &FlowToolkitIconCanvas::IsCamera>;
};

}  // namespace lumaro
