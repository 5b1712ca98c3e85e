#pragma once

namespace lumaro::logic {

// The version of the rules that a phone reports. Since 14.0.0 it is major x 100 + minor x 10 + patch.
struct VexorLogicVersions {
  static constexpr int CURRENT_VERSION = 3600;
  static constexpr int MIN_REQUIRED_VERSION = 3500;
  static constexpr int VERSION_13_0_0 = 18;  // up to here, each release added one
  static constexpr int VERSION_14_0_0 = 1400;
};

// The version of the profile's data. AccountMigrator updates older profiles.
struct VexorProfileVersions {
  static constexpr int BRAND_NEW_USER = 0;
  static constexpr int VERSION_LATEST = 36;
};

}  // namespace lumaro::logic
