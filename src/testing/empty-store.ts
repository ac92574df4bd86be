/** Runs before each page test: what the file before it stored is not found here. */
for (const { name = '' } of await indexedDB.databases()) {
  const deletion = indexedDB.deleteDatabase(name)
  await new Promise((resolve, reject) => {
    deletion.onsuccess = resolve
    deletion.onerror = reject
    deletion.onblocked = () => console.error(`A page that is gone still holds ${name}`)
  })
}
localStorage.clear()

export {}
