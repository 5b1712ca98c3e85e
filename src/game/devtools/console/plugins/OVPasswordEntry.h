#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class OVConsole;

// Keeps the console closed until the correct password was typed. The device stores the accepted password's digest.
// This only prevents that testers open the console by accident. It does not stop an attacker, because the digest is MD5
// with a short salt.
class OVPasswordEntry final : public Component {
 public:
  static constexpr auto SAVED_PASSWORD_KEY = "OV_Last_Password";
  static constexpr auto SALT = "k7#v";

  // Both functions return null when there is no console.
  static OVPasswordEntry* RegisterToConsole(std::string password, std::string question);
  static OVPasswordEntry* RegisterHashedToConsole(std::string md5, std::string question);
  static std::string Hash(std::string_view str);  // the MD5 digest of SALT + str + SALT in UTF-16, little-endian

  std::string Question;
  std::string Password;  // empty: no password is needed
  bool SaveLastPassword = true;
  bool Md5Hashed = false;  // true: Password is already a digest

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
  bool entering = false;  // the password prompt is shown
  std::string textEntered;

 public:
  using Authored = Fields<Component, &OVPasswordEntry::Question, &OVPasswordEntry::Password,
                          &OVPasswordEntry::SaveLastPassword, &OVPasswordEntry::Md5Hashed>;
};

}  // namespace lumaro
