#pragma once

namespace lumaro {

class CMSABTesting;

// Lets a developer choose variants of the A/B tests after the login, before the tests' content is downloaded. It is
// null without --developer.
class IABTestPicker {
 public:
  virtual ~IABTestPicker() = default;
  virtual Task<> DoPickABTests(Ref<CMSABTesting> abTesting) = 0;  // ends when the session can continue to start
};

}  // namespace lumaro
