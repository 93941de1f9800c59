#ifdef __SANITIZE_ADDRESS__
/// The leak check guesses where a loaded driver keeps its threads' data, and dies when the guess is wrong.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0";
}

/// Where there is no sound card, the system's sound library keeps a few bytes to the end.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libasound";
}
#endif
