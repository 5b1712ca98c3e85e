// For the two files that own sockets, the client's and the gateway's: this header is slow to compile.
#pragma once
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/ssl.hpp>
#include <deque>

#include "core/Files.h"

namespace lumaro::net {

// The one thread on which all sockets of the program are served. No Object and no record ever gets there.
asio::io_context& SocketThread();

// Whole frames over one socket, plain or encrypted. It is used on the socket thread alone, and lives while it has work.
// It reads one frame, and the next after ReadNext: what the other side sends faster than it is taken stays in the
// socket.
class FrameStream : public std::enable_shared_from_this<FrameStream> {
 public:
  FrameStream(std::shared_ptr<asio::ssl::context> tlsContext, std::int32_t largestFrame);  // no context: plain
  virtual ~FrameStream() = default;
  asio::ip::tcp::socket& Socket() { return socket; }
  void ReadNext();
  void Write(Bytes bytes);
  void CloseWhenWritten();
  void Close(const std::string& reason = {});

 protected:
  void Open(asio::ssl::stream_base::handshake_type side);  // once the socket is connected
  virtual void OnOpened() {}
  virtual void OnBytesArrived() {}
  virtual void OnFrame(Bytes body) = 0;
  virtual void OnAllWritten() {}
  virtual void OnClosed(const std::string& reason) = 0;  // once

  asio::ip::tcp::socket socket{SocketThread()};
  std::shared_ptr<asio::ssl::context> context;
  std::optional<asio::ssl::stream<asio::ip::tcp::socket&>> tls;
  std::deque<Bytes> outgoing;
  bool closed = false;

 private:
  void Read(std::size_t wanted, void (FrameStream::*then)());
  void ReadBody();
  void TakeBody();
  void WriteFirst();

  const std::int32_t largestFrame;  // bytes
  Bytes incoming;
  bool closeWhenWritten = false;
};

}  // namespace lumaro::net
