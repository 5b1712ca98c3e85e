#pragma once
#include "core/geometry/Quat.h"

namespace core {

// Between two turns. A turn and its negative are the same one, so all of them go the shorter way.
inline float Dot(Quat a, Quat b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
float AngleBetween(Quat a, Quat b);                   // degrees, 0 to 180
Quat Lerp(Quat a, Quat b, float share);               // straight, then made a turn again; share within 0 to 1
Quat SlerpUnclamped(Quat a, Quat b, float share);     // at an even speed; beyond 0 and 1 it goes on
Quat TurnTowards(Quat from, Quat to, float degrees);  // at most so far

}  // namespace core
