// Starts the local game server, which runs until it is interrupted.
#include <csignal>
#include <cstdio>
#include <filesystem>

#include "Controls.h"
#include "LocalServer.h"
#include "WebFront.h"
#include "core/text/ParseNumber.h"
#include "logic/platform/VexorEnvironment.h"

using namespace lumaro;
using namespace lumaro::server;

namespace {

constexpr const char* kHelp = R"(localserver --data DIR [OPTION]...
  --data DIR           the folder for the players' accounts
  --content DIR        the folder with the game's content; by default the one beside this program
  --port N             the port for games; 8000 by default, 0: any free port
  --web-port N         the port for downloads and controls; 8001 by default, 0: any free port
  --cert F --key F     encrypts the connections to games with this certificate and key
  --developer          accepts cheats from games that run with --developer
  --date YYYY-MM-DD    starts as if it were noon (UTC) of that day
  --follow-clients     lets the clock follow automatic players, whose time runs faster
  --help               shows this list
Controls:  curl -d NAME=VALUE... http://127.0.0.1:8001/control/CONTROL
)";

volatile std::sig_atomic_t interrupted = 0;

int PortFrom(const std::string& text) {
  const std::optional<std::uint16_t> port = ParseNumber<std::uint16_t>(text);
  if (!port) throw Error(Concat("'", text, "' is no port"));
  return *port;
}

struct Start {
  ServerOptions server{
      .dataFolder = "", .contentFolder = std::filesystem::canonical("/proc/self/exe").parent_path() / "content"};
  int webPort = 8001;
  Start() { server.gateway.port = 8000; }
};

Start Read(const std::vector<std::string>& words) {
  Start start;
  for (auto word = words.begin(); word != words.end(); ++word) {
    const std::string& name = *word;
    auto value = [&] { return ++word != words.end() ? *word : throw Error(Concat(name, " needs a value")); };
    if (*word == "--data") start.server.dataFolder = value();
    else if (*word == "--content") start.server.contentFolder = value();
    else if (*word == "--port") start.server.gateway.port = PortFrom(value());
    else if (*word == "--web-port") start.webPort = PortFrom(value());
    else if (*word == "--cert") start.server.gateway.certificateFile = value();
    else if (*word == "--key") start.server.gateway.keyFile = value();
    else if (*word == "--developer") *logic::VexorEnvironment::isDebug = true;
    else if (*word == "--date") SystemClock::SetDate(value());
    else if (*word == "--follow-clients") start.server.followsClients = true;
    else throw Error(Concat("There is no option '", name, "'. --help lists them."));
  }
  if (start.server.dataFolder.empty()) throw Error("--data DIR must name the folder for the players' accounts");
  return start;
}

}  // namespace

int main(int count, char** arguments) {
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  std::signal(SIGPIPE, SIG_IGN);
  for (int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { interrupted = 1; });
  const std::vector<std::string> words(arguments + 1, arguments + count);
  if (std::ranges::count(words, "--help") > 0) {
    std::fputs((kHelp + Controls::Help()).c_str(), stdout);
    return 0;
  }
  try {
    const Start start = Read(words);
    LocalServer server(start.server);
    WebFront web(server, start.webPort);
    std::printf("Listening on 127.0.0.1:%d, web on 127.0.0.1:%d\n", server.gateway.Port(), web.Port());
    while (!interrupted) {
      server.gateway.Poll(TimeSpan::FromMilliseconds(10));
      web.Poll();
      FreeReleased();
    }
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
