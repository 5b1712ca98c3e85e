// Only files that own sockets include this header, because it compiles slowly.
#pragma once
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/ssl.hpp>
#include <deque>

#include "core/storage/Files.h"

namespace lumaro::net {

// The thread of all sockets in the program. It uses no Object and no record.
asio::io_context& SocketThread();

// Waits for connections at an IPv4 address and returns the port, which the system chooses for port 0.
int ListenAt(asio::ip::tcp::acceptor& listener, const std::string& host, int port);

// Sends and receives whole frames over one socket, plain or encrypted. Use it only on the socket thread. It lives while
// an operation is pending.
// It reads one frame, and the next after ReadNext. If the other side sends faster, its data waits in the socket.
class FrameStream : public std::enable_shared_from_this<FrameStream> {
 public:
  // Without a tlsContext, data is sent unencrypted.
  FrameStream(std::shared_ptr<asio::ssl::context> tlsContext, std::int32_t largestFrame);
  virtual ~FrameStream() = default;
  asio::ip::tcp::socket& Socket() { return socket; }
  void ReadNext();
  void Write(Bytes bytes);
  void CloseWhenWritten();
  void Close(const std::string& reason = {});

 protected:
  void Open(asio::ssl::stream_base::handshake_type side);  // call this when the socket is connected
  virtual void OnOpened() {}
  virtual void OnBytesArrived() {}
  virtual void OnFrame(Bytes body) = 0;
  virtual void OnAllWritten() {}
  virtual void OnClosed(const std::string& reason) = 0;  // called once

  asio::ip::tcp::socket socket{SocketThread()};
  std::shared_ptr<asio::ssl::context> context;
  std::optional<asio::ssl::stream<asio::ip::tcp::socket&>> tls;
  std::deque<Bytes> outgoing;
  bool closed = false;

 private:
  void Read(std::size_t wanted, void (FrameStream::*then)());
  void ListenBelowTls();
  void ReadBody();
  void TakeBody();
  void WriteFirst();

  const std::int32_t largestFrame;  // bytes
  Bytes incoming;
  bool closeWhenWritten = false;
};

}  // namespace lumaro::net
