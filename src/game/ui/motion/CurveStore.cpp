#include "game/ui/motion/CurveStore.h"

#include "engine/assets/Resources.h"

namespace lumaro {

const CurveStore::CurveSetting* CurveStore::Find(int customCurveId, const std::string& storeName) {
  const Ref<CurveStore> store = Resources::Load<CurveStore>(storeName.empty() ? "CurveStore" : storeName);
  if (!store) return nullptr;
  auto found = std::ranges::find(store->CurveSettings, customCurveId, &CurveSetting::Id);
  return found == store->CurveSettings.end() ? nullptr : &*found;
}

void CurveStore::OnAuthored() {
  for (const CurveSetting& each : CurveSettings) {
    if (std::ranges::count(CurveSettings, each.Id, &CurveSetting::Id) > 1)
      throw InvalidOperationError(Concat("Two curves have the id ", each.Id));
    NextFreeId = std::max(NextFreeId, each.Id + 1);
  }
}

}  // namespace lumaro
