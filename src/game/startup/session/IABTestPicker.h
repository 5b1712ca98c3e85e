#pragma once

namespace lumaro {

class CMSABTesting;

// Lets a developer choose the variants of A/B tests, between the login and the download of their content. Only a
// developer's start has one.
class IABTestPicker {
 public:
  virtual ~IABTestPicker() = default;
  virtual Task<> DoPickABTests(Ref<CMSABTesting> abTesting) = 0;  // ends when the start may go on
};

}  // namespace lumaro
