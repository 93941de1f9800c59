#ifdef __SANITIZE_ADDRESS__
/// The leak check guesses where a loaded driver keeps its threads' data, and dies when the guess is wrong.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0";
}
#endif
