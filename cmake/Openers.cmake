# Writes the one source that sees every feature's Openers.h and lists their rows for the look-up by name.
file(GLOB opener_headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/gamelogic/*/Openers.h)
list(TRANSFORM opener_headers REPLACE ".+" "#include \"\\0\"")
list(JOIN opener_headers "\n" opener_includes)
file(CONFIGURE OUTPUT AllOpeners.cpp @ONLY CONTENT [[
#include "gamelogic/scene/WndCatalogue.h"
#undef LIST_WND_ENTRY
#define LIST_WND_ENTRY(name) ; static const bool name##IsListed = listWndEntry(name)
@opener_includes@
]])
target_sources(gamelogic_sources PRIVATE ${CMAKE_BINARY_DIR}/AllOpeners.cpp)
