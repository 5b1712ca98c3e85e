#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Asks a tester for the address to which the log is sent. The component removes itself after the answer.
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
