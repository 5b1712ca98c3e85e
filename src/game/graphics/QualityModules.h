#pragma once
#include "model/scaling.fwd.h"

namespace lumaro {

// Sets in the engine what one record of a quality level asks for. Kinds that the engine does not know are left to
// others.
void ApplyQualityModule(const scaling::ScalingModule& module);

// The level of detail of the whole app, which the quality level sets.
struct LodQualityModule {
  static scaling::Lod LOD();
  static void SetLOD(scaling::Lod lod);  // and tells all listeners
  // A listener that is bound to an object ends with it.
  static void Subscribe(const Callback<scaling::Lod>& onLodChanged);
  static void Unsubscribe(const Callback<scaling::Lod>& onLodChanged);
};

struct RefreshRateModule {
  static bool DisableCap();
  static void SetDisableCap(bool disabled);  // either value lifts the cap now; while it is set no level sets another
};

}  // namespace lumaro
