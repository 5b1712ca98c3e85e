#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class OVConsole;

// Keeps the console closed until a password has been typed, and remembers that on the device.
// It guards against a tester's accidental opening, not against an attacker: the digest is MD5 with a short salt.
class OVPasswordEntry final : public Component {
 public:
  static constexpr auto SAVED_PASSWORD_KEY = "OV_Last_Password";
  static constexpr auto SALT = "k7#v";

  // None without a console.
  static OVPasswordEntry* RegisterToConsole(std::string password, std::string question);
  static OVPasswordEntry* RegisterHashedToConsole(std::string md5, std::string question);
  static std::string Hash(std::string_view str);  // MD5 of SALT + str + SALT in UTF-16, little-endian

  std::string Question;
  std::string Password;  // empty: the console is open to all
  bool SaveLastPassword = true;
  bool Md5Hashed = false;  // Password is a Hash

  bool Accepted() const { return Password.empty() || accepted || GetSavedPassword() == PasswordDigest(); }

  void OnStarted() override;
  void OnUpdate() override;
  void OnGui() override;

 private:
  std::string PasswordDigest() const { return Md5Hashed ? Password : Hash(Password); }
  std::string GetSavedPassword() const;
  void SetSavedPassword(const std::string& digest);
  void OnVisiblityChanged();

  Ref<OVConsole> console;
  bool accepted = false;
  bool entering = false;  // the prompt is shown
  std::string textEntered;

 public:
  using Authored = Fields<Component, &OVPasswordEntry::Question, &OVPasswordEntry::Password,
                          &OVPasswordEntry::SaveLastPassword, &OVPasswordEntry::Md5Hashed>;
};

}  // namespace lumaro
