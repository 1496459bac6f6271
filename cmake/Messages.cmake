# Writes the one header that sees every feature's Messages.h, for the catalogue and the senders.
file(GLOB message_headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/protocol/*/Messages.h)
list(TRANSFORM message_headers REPLACE ".+" "#include \"\\0\"")
list(JOIN message_headers "\n" message_includes)
file(CONFIGURE OUTPUT made/protocol/AllMessages.h @ONLY CONTENT "@message_includes@\n")
target_include_directories(protocol PUBLIC ${CMAKE_BINARY_DIR}/made)
