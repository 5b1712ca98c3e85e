/*
 * Copies vectors and rotations field by field in both directions, with no change of axes, scale or
 * length. Content to engine gives a plain value; engine to content gives a new record through a
 * Ptr.
 */
#pragma once
#include "core/math/Quat.h"
#include "core/math/Vec.h"
#include "model/config/common.h"

namespace lumaro {

// Converts between the engine's vectors and the content's vector records.
struct MathEngineUtils {
  static Vec2 Vec2ToVector2(const config::Vec2& vec) { return {vec.x, vec.y}; }
  static Vec3 Vec3ToVector3(const config::Vec3& vec) { return {vec.x, vec.y, vec.z}; }
  static Quat QuatToQuaternion(const config::Quat& quat) { return {quat.x, quat.y, quat.z, quat.w}; }
  // The content's Quat record also holds plain four-part vectors; this reads one back with w last.
  static Vec4 QuatToVector4(const config::Quat& quat) { return {quat.x, quat.y, quat.z, quat.w}; }

  static Ptr<config::Vec2> Vector2ToVec2(Vec2 vector) {
    auto vec = New<config::Vec2>();
    vec->x = vector.x;
    vec->y = vector.y;
    return vec;
  }
  static Ptr<config::Vec3> Vector3ToVec3(Vec3 vector) {
    auto vec = New<config::Vec3>();
    vec->x = vector.x;
    vec->y = vector.y;
    vec->z = vector.z;
    return vec;
  }
  static Ptr<config::Quat> Vector4ToQuat(Vec4 vector) {
    auto quat = New<config::Quat>();
    quat->x = vector.x;
    quat->y = vector.y;
    quat->z = vector.z;
    quat->w = vector.w;
    return quat;
  }
  static Ptr<config::Quat> QuaternionToQuat(Quat quat) { return Vector4ToQuat({quat.x, quat.y, quat.z, quat.w}); }
};

}  // namespace lumaro
