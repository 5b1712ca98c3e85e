#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The form in which a tester types the address that the log is mailed to. It removes itself when it is answered.
class OVEmailEntry final : public Component {
 public:
  static constexpr auto SAVED_EMAIL_KEY = "OV_Last_Email";
  static std::string GetSavedEmail();  // empty when none is saved
  static void SetEmail(const std::string& address);

  void OnCreated() override { textEntered = GetSavedEmail(); }
  void OnGui() override;

 private:
  std::string textEntered;
};

}  // namespace lumaro
