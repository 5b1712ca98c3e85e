#pragma once

namespace lumaro::logic {

// The version of the rules that a phone announces. Since 14.0.0: major x 100 + minor x 10 + patch.
struct VexorLogicVersions {
  static constexpr int CURRENT_VERSION = 3600;
  static constexpr int MIN_REQUIRED_VERSION = 3500;
  static constexpr int VERSION_13_0_0 = 18;  // before: one more with every release
  static constexpr int VERSION_14_0_0 = 1400;
};

// The version of the profile's contents, which AccountMigrator brings up to date.
struct VexorProfileVersions {
  static constexpr int BRAND_NEW_USER = 0;
  static constexpr int VERSION_LATEST = 36;
};

}  // namespace lumaro::logic
