#pragma once
#include "core/math/Quat.h"

namespace core {

// Functions between two rotations. q and -q are the same rotation, so all of them take the shorter way.
inline float Dot(Quat a, Quat b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
float AngleBetween(Quat a, Quat b);                   // degrees, 0 to 180
Quat Lerp(Quat a, Quat b, float share);               // a straight blend, normalised; share is limited to 0 to 1
Quat SlerpUnclamped(Quat a, Quat b, float share);     // at an even speed; share may lie outside 0 to 1
Quat TurnTowards(Quat from, Quat to, float degrees);  // by at most this angle

}  // namespace core
