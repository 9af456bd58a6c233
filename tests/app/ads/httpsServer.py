"""httpsServer.py FOLDER: serves good and bad ad configurations on 127.0.0.1, with a certificate made for this run.

It leaves FOLDER/certificate.pem and prints its port. It ends when nobody reads its output any more.
"""
import json, select, ssl, subprocess, sys, threading
from http.server import BaseHTTPRequestHandler, ThreadingHTTPServer

GOOD = json.dumps({'configs': {'debug': True}, 'networks': [], 'types': {'interstitials': {'Post-Game': {}}}}).encode()
MEGABYTE = 1 << 20


class Handler(BaseHTTPRequestHandler):
    def answer(self, body, status=200, headers=None):
        self.send_response(status)
        for name, value in (headers or {'Content-Length': len(body)}).items():
            self.send_header(name, value)
        self.end_headers()
        self.wfile.write(body)

    def endless(self):
        self.answer(GOOD, headers={'Connection': 'close'})
        while True:
            self.wfile.write(b' ' * 65536)

    def do_GET(self):
        {
            '/good': lambda: self.answer(GOOD),
            '/moved': lambda: self.answer(b'', 302, {'Location': '/good', 'Content-Length': 0}),
            '/longest': lambda: self.answer(GOOD.ljust(MEGABYTE)),
            '/tooLong': lambda: self.answer(GOOD.ljust(MEGABYTE + 1)),
            '/errorStatus': lambda: self.answer(GOOD, 503),
            '/empty': lambda: self.answer(b''),
            '/cutOff': lambda: self.answer(GOOD, headers={'Content-Length': len(GOOD) + 1}),
            '/endless': self.endless,
            '/notJson': lambda: self.answer(b'<html>Please log in</html>'),
            '/toHttp': lambda: self.answer(b'', 302, {'Location': f'http://127.0.0.1:{plain.server_port}/good'}),
            '/silence': threading.Event().wait,
        }[self.path]()

    def log_message(self, *_):
        pass


class Server(ThreadingHTTPServer):
    def handle_error(self, *_):
        """The client hangs up on purpose."""


key, certificate = f'{sys.argv[1]}/key.pem', f'{sys.argv[1]}/certificate.pem'
subprocess.run(['openssl', 'req', '-x509', '-newkey', 'ec', '-pkeyopt', 'ec_paramgen_curve:P-256', '-nodes', '-days', '1',
                '-subj', '/CN=127.0.0.1', '-addext', 'subjectAltName=IP:127.0.0.1', '-keyout', key, '-out', certificate],
               check=True, capture_output=True)
context = ssl.SSLContext(ssl.PROTOCOL_TLS_SERVER)
context.load_cert_chain(certificate, key)

plain, secure = Server(('127.0.0.1', 0), Handler), Server(('127.0.0.1', 0), Handler)
secure.socket = context.wrap_socket(secure.socket, server_side=True)
for server in plain, secure:
    threading.Thread(target=server.serve_forever, daemon=True).start()
print(secure.server_port, flush=True)

output = select.poll()
output.register(sys.stdout, select.POLLERR)
output.poll()
