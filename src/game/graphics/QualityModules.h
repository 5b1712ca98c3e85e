#pragma once
#include "game/graphics/RecordFunctions.h"
#include "model/scaling.fwd.h"

namespace lumaro {

// Applies one record of a quality level to the engine. Records of an unknown kind are ignored.
void ApplyQualityModule(const scaling::ScalingModule& module);

RecordFunctions<void, scaling::ScalingModule>& QualityModuleFunctions();
// Adds a kind of record of another game to quality levels. A kind that has a function already is an error.
//   RegisterModule<FogScalingModule>({this, &Fog::Apply});
template <class Record>
void RegisterModule(const Callback<const Record&>& apply) {
  QualityModuleFunctions().Add<Record>(apply);
}

// The level of detail of the whole app. The quality level sets it.
struct LodQualityModule {
  static scaling::Lod LOD();
  static void SetLOD(scaling::Lod lod);  // also calls all listeners
  // A listener that is bound to an object is removed when the object is destroyed.
  static void Subscribe(const Callback<scaling::Lod>& onLodChanged);
  static void Unsubscribe(const Callback<scaling::Lod>& onLodChanged);
};

struct RefreshRateModule {
  static bool DisableCap();
  // Both values remove the current frame rate limit. While the cap is disabled, quality levels set no new one.
  static void SetDisableCap(bool disabled);
};

}  // namespace lumaro
