#pragma once

// Tests change rows of the sample tables; these give them back as they were read first.
void RenewTables();    // those in use, too, which are new perhaps
void RestoreTables();  // all that RenewTables has seen

void UseNoTables();  // as before any were loaded
