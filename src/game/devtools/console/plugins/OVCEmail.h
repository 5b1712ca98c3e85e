#pragma once
#include "core/logging/LogEntry.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

using OVCEmailFormatter = Func<std::string, const LogEntry&>;
using OVCEmailPostFormatter = Func<std::string, const std::string&>;

// Adds the menu entries "Email", which hands the log to the device's mail application, and "dev/Set Email".
class OVCEmail final : public Component {
 public:
  // A desktop passes the link as one argument of a program, and that has at most 128 KiB.
  static constexpr std::size_t kLongestLink = 120 * 1024;

  static OVCEmail* RegisterToConsole(const std::string& to, const std::string& subject);  // none without a console

  std::string To;  // used while the tester has saved no address
  std::string Subject = "Console Log";
  bool Inverted = false;                // the newest line first
  OVCEmailFormatter Formatter;          // the text of one line; none: GameLogging::DefaultFormatter
  OVCEmailPostFormatter PostFormatter;  // rewrites the whole body; may be missing

  void SendEmail();  // the newest lines that fit into a link; the body says how many are left out
  void SetEmail();   // hides the console and asks for the address
  static std::string URLPart(std::string_view prefix, std::string_view body);  // empty for an empty body

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  std::string Body(std::size_t room) const;

 public:
  using Authored = Fields<Component, &OVCEmail::To, &OVCEmail::Subject, &OVCEmail::Inverted>;
};

}  // namespace lumaro
