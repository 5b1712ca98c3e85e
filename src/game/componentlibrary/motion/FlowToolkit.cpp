#include "game/componentlibrary/motion/FlowToolkit.h"

#include "core/text/CharUtils.h"

namespace lumaro {

bool FlowToolkit::StoreCategory::IsValidPrefab(const SceneObject* prefab) const {
  return std::ranges::none_of(categoryAssets, [prefab](const auto& each) { return each.asset.get() == prefab; });
}

FlowToolkit::StoreCategory* FlowToolkit::CreateCategory() {
  return storeCategories.emplace_back(New<StoreCategory>()).get();
}

void FlowToolkit::RemoveCategory(const StoreCategory* selectedCategory) {
  std::erase_if(storeCategories, [selectedCategory](const auto& each) { return each.get() == selectedCategory; });
}

FlowToolkit::StoreCategory* FlowToolkit::GetCategoryByName(std::string_view categoryName) const {
  const std::string wanted = ToLower(categoryName);
  for (const Ref<StoreCategory>& category : storeCategories)
    if (ToLower(category->name) == wanted) return category.get();
  return nullptr;
}

bool FlowToolkit::IsEditingCategoryName() const {
  return std::ranges::any_of(storeCategories, [](const auto& category) { return category->IsEditingName; });
}

void FlowToolkit::StopEditingCategoryName() {
  for (const Ref<StoreCategory>& category : storeCategories) category->IsEditingName = false;
}

void FlowToolkit::StorePrefabs(StoreCategory* category, const std::vector<Ref<SceneObject>>& prefabs, int insertIndex) {
  if (!category) return;
  Elements added;
  for (const Ref<SceneObject>& prefab : prefabs)
    if (category->IsValidPrefab(prefab.get())) added.emplace_back().asset = prefab;
  Elements& all = category->categoryAssets;
  all.insert(all.begin() + std::clamp(insertIndex, 0, static_cast<int>(all.size())), added.begin(), added.end());
}

void FlowToolkit::RemovePrefab(StoreCategory* category, const SceneObject* prefab) {
  if (category)
    std::erase_if(category->categoryAssets, [prefab](const auto& each) { return each.asset.get() == prefab; });
}

FlowToolkit::Elements FlowToolkit::GetStoredPrefabs(const StoreCategory* category) const {
  return category ? category->categoryAssets : Elements{};
}

void FlowToolkit::CleanStoredPrefabs() { RemovePrefab(/*prefab=*/nullptr); }

}  // namespace lumaro
